/**
 * Milliseconds that pass evenly, also when the phone's clock is changed. They may stand still while
 * the phone sleeps.
 */
export const monotonicTime = (): number => performance.now();
