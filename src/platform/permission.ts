/** The state of a system permission; "prompt" when the system would still ask the user. */
export type Permission = 'granted' | 'denied' | 'prompt';

/** The state that a plugin names. "limited" allows some photos; Android has a second word for "prompt". */
export const asked = (state: string): Permission =>
  state === 'denied' ? 'denied' : state === 'granted' || state === 'limited' ? 'granted' : 'prompt';
