import { useCallback, useInsertionEffect, useRef } from 'react';

/** Reads a value as it is when asked, not as it was when the asking code was made. */
export function useLatest<Value>(value: Value): () => Value {
  const latest = useRef(value);
  // Before every other effect, since those may ask already.
  useInsertionEffect(() => {
    latest.current = value;
  });
  return useCallback(() => latest.current, []);
}
