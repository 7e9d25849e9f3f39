/** Hidden tabs have timers, but no idle callbacks. */
export const yieldToEvents = () => new Promise<void>((resolve) => setTimeout(resolve));
