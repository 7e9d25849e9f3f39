import { createLatestTask } from '@/platform/latest-task';

const permits = createLatestTask();
let choicesOnTheirWay = 0;

/** For every call that says what others may see from now on. */
export async function choosing<Result>(choice: () => Promise<Result>): Promise<Result> {
  permits.cancel();
  choicesOnTheirWay += 1;
  try {
    return await choice();
  } finally {
    choicesOnTheirWay -= 1;
    permits.cancel();
  }
}

/**
 * For whoever asks the server what may be seen, and then sends it: the signal ends as soon as that
 * answer may no longer hold. What somebody has just hidden must not leave the phone by an older one.
 */
export function sharingPermit(): AbortSignal {
  const permit = permits.start();
  if (choicesOnTheirWay > 0) permits.cancel();
  return permit;
}
