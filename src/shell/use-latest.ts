import { useCallback, useRef } from 'react';

/** Reads a value as it is when asked, not as it was when the asking code was made. */
export function useLatest<Value>(value: Value): () => Value {
  const latest = useRef(value);
  latest.current = value;
  return useCallback(() => latest.current, []);
}
