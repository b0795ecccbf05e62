import { NgZone, inject } from '@angular/core';
import type { PluginListenerHandle } from '@capacitor/core';

/** Removes a listener. */
export type Stop = () => void;

/** Returns a function that registers plugin listeners whose callbacks run inside Angular's zone. */
export function injectListen() {
  const zone = inject(NgZone);
  return <T>(register: (listener: (event: T) => void) => Promise<PluginListenerHandle>, callback: (event: T) => void): Stop => {
    let stopped = false;
    const handle = register(event => {
      if (!stopped) zone.run(() => callback(event));
    });
    handle.catch(error => console.warn('Listener not registered.', error));
    return () => {
      stopped = true;
      handle.then(
        registered => registered.remove(),
        () => undefined,
      );
    };
  };
}
