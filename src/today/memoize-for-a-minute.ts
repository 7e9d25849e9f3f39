const MINUTE_MS = 60_000;

/**
 * Reuses the last result for a minute, including failures, as long as the argument and the `deps`
 * are the same.
 */
export function memoizeForAMinute<Result>(request: (param: string) => Promise<Result>) {
  let latest: { key: readonly unknown[]; at: number; result: Promise<Result> } | null = null;
  return (param: string, ...deps: readonly unknown[]): Promise<Result> => {
    const now = Date.now();
    const key = [param, ...deps];
    const isSame = latest?.key.every((part, index) => part === key[index]);
    if (!latest || !isSame || now - latest.at >= MINUTE_MS) {
      latest = { key, at: now, result: request(param) };
    }
    return latest.result;
  };
}
