let makers = 0;

/** Between the cutting of a clip and the sound that names it, nobody may take it for a leftover. */
export async function withClipPruningPaused<Result>(work: () => Promise<Result>): Promise<Result> {
  makers += 1;
  try {
    return await work();
  } finally {
    makers -= 1;
  }
}

export const isClipPruningPaused = () => makers > 0;
