import { useCallback, useInsertionEffect, useRef } from 'react';

/** Returns a stable getter of the latest value, for callbacks that outlive their render. */
export function useLatest<Value>(value: Value): () => Value {
  const latest = useRef(value);
  // Insertion effects run before all others, which may already call the getter.
  useInsertionEffect(() => {
    latest.current = value;
  });
  return useCallback(() => latest.current, []);
}
