const RETRY_FOR_MS = 10_000;
const RETRY_DELAY_MS = 20;

/** Retries for ten seconds: after a reload, the previous page may still hold the database files. */
export async function retry<Result>(open: () => Promise<Result>): Promise<Result> {
  const end = Date.now() + RETRY_FOR_MS;
  for (;;) {
    try {
      return await open();
    } catch (error) {
      if (Date.now() >= end) throw error;
      await new Promise((resolve) => setTimeout(resolve, RETRY_DELAY_MS));
    }
  }
}
