import { createRuns } from '@/platform/runs';

const permits = createRuns();
let choicesOnTheirWay = 0;

/** For every call that says what others may see from now on. */
export async function choosing<Result>(choice: () => Promise<Result>): Promise<Result> {
  permits.end();
  choicesOnTheirWay += 1;
  try {
    return await choice();
  } finally {
    choicesOnTheirWay -= 1;
    permits.end();
  }
}

/**
 * For whoever asks the server what may be seen, and then sends it: the signal ends as soon as that
 * answer may no longer hold. What somebody has just hidden must not leave the phone by an older one.
 */
export function sharingPermit(): AbortSignal {
  const permit = permits.begin();
  if (choicesOnTheirWay > 0) permits.end();
  return permit;
}
