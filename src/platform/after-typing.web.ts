/** Browsers render between two events. */
export const noteTyping = () => {};

export const useAfterTyping =
  <Event>(handler: ((event: Event) => void) | null | undefined) =>
  (event: Event) =>
    handler?.(event);
