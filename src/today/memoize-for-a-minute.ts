const MINUTE_MS = 60_000;

/**
 * Whoever asks the same again within a minute gets the same answer, also when it was a failure.
 * `news` is what makes an older answer wrong at once.
 */
export function memoizeForAMinute<Answer>(ask: (about: string) => Promise<Answer>) {
  let latest: { asked: readonly unknown[]; at: number; answer: Promise<Answer> } | null = null;
  return (about: string, ...news: readonly unknown[]): Promise<Answer> => {
    const now = Date.now();
    const asked = [about, ...news];
    const isKnown = latest?.asked.every((part, index) => part === asked[index]);
    if (!latest || !isKnown || now - latest.at >= MINUTE_MS) {
      latest = { asked, at: now, answer: ask(about) };
    }
    return latest.answer;
  };
}
