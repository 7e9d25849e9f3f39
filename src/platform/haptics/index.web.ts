import type { Haptics } from './types';

/** A browser's vibration is a buzz, not a tick: silence is closer to what the phone does. */
export const haptics: Haptics = { tick: () => undefined, success: () => undefined };
