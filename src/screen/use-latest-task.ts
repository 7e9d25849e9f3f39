import { useEffect, useState } from 'react';
import { createLatestTask } from '@/platform/latest-task';

/** Starts a task whose signal is aborted by the next start, and when the component unmounts. */
export function useLatestTask(): () => AbortSignal {
  const [task] = useState(createLatestTask);
  useEffect(() => task.cancel, [task]);
  return task.start;
}
