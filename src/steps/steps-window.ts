/** Whether a window is valid and already over. */
export function validStepsWindow(window: { start: Date; end: Date }, now = new Date()): boolean {
  // An invalid instant compares as false with everything.
  return window.start < window.end && window.end <= now;
}

/** The count that a source returned, or null if it is not a possible number of steps. */
export function stepCount(value: number | null): number | null {
  return Number.isSafeInteger(value) && Number(value) >= 0 ? value : null;
}
