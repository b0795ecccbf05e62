// Read by zone.js when it loads. Handlers set as properties (`image.onload = ...`) need no change detection here, and patching them costs a
// tenth of the start-up time.
Object.assign(globalThis, { __Zone_disable_on_property: true });
