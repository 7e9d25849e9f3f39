/** What has not happened yet cannot be counted. */
export function validStepsWindow(window: { start: Date; end: Date }, now = new Date()): boolean {
  // An invalid instant compares as false with everything.
  return window.start < window.end && window.end <= now;
}

/** A source's answer, or null where it makes no sense. */
export function stepCount(value: number | null): number | null {
  return Number.isSafeInteger(value) && Number(value) >= 0 ? value : null;
}
