// Read by zone.js when it starts. Handlers set as properties (`image.onload = ...`) need no change detection of their own, and
// watching for them costs a tenth of the start.
Object.assign(globalThis, { __Zone_disable_on_property: true });
