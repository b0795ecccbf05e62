/** The system's answer; "prompt" when it would still ask the user. */
export type Permission = 'granted' | 'denied' | 'prompt';
