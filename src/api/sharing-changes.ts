import { createLatestTask } from '@/platform/latest-task';

const watchers = createLatestTask();
let pendingChanges = 0;

/** Wraps every call that changes what others may see. */
export async function changeSharing<Result>(change: () => Promise<Result>): Promise<Result> {
  watchers.cancel();
  pendingChanges += 1;
  try {
    return await change();
  } finally {
    pendingChanges -= 1;
    watchers.cancel();
  }
}

/**
 * Returns a signal that is aborted when a change begins or ends, and by the next call. Call it
 * before reading from the server what may be shared, and check it before uploading: what was hidden
 * meanwhile must not be sent.
 */
export function watchSharingChanges(): AbortSignal {
  const signal = watchers.start();
  if (pendingChanges > 0) watchers.cancel();
  return signal;
}
