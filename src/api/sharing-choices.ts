/** How many choices of what others may see were begun or settled, and how many are on their way. */
let changes = 0;
let onTheirWay = 0;

/** For every call that says what others may see from now on. */
export async function choosing<Result>(choice: () => Promise<Result>): Promise<Result> {
  changes += 1;
  onTheirWay += 1;
  try {
    return await choice();
  } finally {
    changes += 1;
    onTheirWay -= 1;
  }
}

/**
 * For whoever asks the server what may be seen, and then tells it: whether that answer still holds.
 * What somebody has just hidden must not leave the phone by an older one.
 */
export function sharingPermit(): () => boolean {
  const known = changes;
  return () => onTheirWay === 0 && known === changes;
}
