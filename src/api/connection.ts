let isOffline = false;
const listeners = new Set<() => void>();

/** Called by every request with whether the server could be reached. */
export function reportReachable(isReachable: boolean) {
  const isBack = isReachable && isOffline;
  isOffline = !isReachable;
  if (isBack) for (const listener of [...listeners]) listener();
}

/** Calls the listener when the server can be reached again. Returns a function to remove it. */
export function onReconnect(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
