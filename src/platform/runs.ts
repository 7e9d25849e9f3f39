/**
 * For work of which only the latest counts. Whatever begins takes the place of what ran before it,
 * and its signal says for how long it is wanted: pass it on, and ask it after every `await`.
 */
export function createRuns() {
  let current = new AbortController();
  return {
    begin(): AbortSignal {
      current.abort();
      current = new AbortController();
      return current.signal;
    },
    /** Nothing that was begun is wanted any longer. */
    end: () => current.abort(),
  };
}

export type Runs = ReturnType<typeof createRuns>;
