const MINUTE_MS = 60_000;

/** Whoever asks the same again within a minute gets the same answer, also when it was a failure. */
export function onceAMinute<Answer>(ask: (about: string) => Promise<Answer>) {
  let latest: { about: string; at: number; answer: Promise<Answer> } | null = null;
  return (about: string): Promise<Answer> => {
    const now = Date.now();
    if (latest?.about !== about || now - latest.at >= MINUTE_MS) {
      latest = { about, at: now, answer: ask(about) };
    }
    return latest.answer;
  };
}
