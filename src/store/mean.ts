/** Null for an empty list. */
export function mean(values: readonly number[]): number | null {
  const total = values.reduce((sum, value) => sum + value, 0);
  return values.length > 0 ? total / values.length : null;
}
