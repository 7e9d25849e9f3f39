let isLost = false;
const waiting = new Set<() => void>();

/** Every call says whether the server could be reached. */
export function noteReached(isReached: boolean) {
  const isBack = isReached && isLost;
  isLost = !isReached;
  if (isBack) for (const work of [...waiting]) work();
}

/** Does this whenever the server is reached again after it could not be. Returns a way to stop. */
export function onReconnection(work: () => void): () => void {
  waiting.add(work);
  return () => void waiting.delete(work);
}
