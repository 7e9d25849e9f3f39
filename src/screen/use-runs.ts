import { useEffect, useState } from 'react';
import { createRuns } from '@/platform/runs';

/** The latest work of a screen: it is wanted until something else begins, or the screen is left. */
export function useRuns(): () => AbortSignal {
  const [runs] = useState(createRuns);
  useEffect(() => runs.end, [runs]);
  return runs.begin;
}
