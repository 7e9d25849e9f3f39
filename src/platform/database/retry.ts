const RETRY_FOR_MS = 10_000;
const PAUSE_MS = 20;

/**
 * After a reload the page before may keep the files for another moment. Taken for a broken
 * database, that would send what the person enters next where no later start looks for it.
 */
export async function retry<Result>(open: () => Promise<Result>): Promise<Result> {
  const end = Date.now() + RETRY_FOR_MS;
  for (;;) {
    try {
      return await open();
    } catch (error) {
      if (Date.now() >= end) throw error;
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    }
  }
}
