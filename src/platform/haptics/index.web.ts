import type { Haptics } from './types';

/** Does nothing: browsers can only vibrate, which is much stronger than a tick. */
export const haptics: Haptics = { tick: () => undefined, success: () => undefined };
