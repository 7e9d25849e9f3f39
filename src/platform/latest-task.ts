/**
 * For tasks that supersede each other, such as searches while typing. `start` aborts the signal of the
 * task before it: pass the signal on, and check it after every `await`.
 */
export function createLatestTask() {
  let current = new AbortController();
  return {
    start(): AbortSignal {
      current.abort();
      current = new AbortController();
      return current.signal;
    },
    cancel: () => current.abort(),
  };
}
