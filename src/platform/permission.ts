/** The state of a system permission; "prompt" when the system would still ask the user. */
export type Permission = 'granted' | 'denied' | 'prompt';
