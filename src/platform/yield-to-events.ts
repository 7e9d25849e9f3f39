/** Lets pending events run in the middle of a long computation. Timers stop in the background. */
export const yieldToEvents = () =>
  new Promise<void>((resolve) => requestIdleCallback(() => resolve()));
