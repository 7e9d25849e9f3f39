let pauses = 0;

/** While clips are cut, they are files that no stored sound refers to yet: pruning would delete them. */
export async function withClipPruningPaused<Result>(work: () => Promise<Result>): Promise<Result> {
  pauses += 1;
  try {
    return await work();
  } finally {
    pauses -= 1;
  }
}

export const isClipPruningPaused = () => pauses > 0;
