import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { secrets } from '@/platform/secrets';

/**
 * One text in secure storage. Writes run in the order of the calls. Nothing rejects: a failed read
 * gives undefined, a failed write false.
 */
export function storedSecret(key: string) {
  const inTurn = oneAtATime();

  return {
    async read(): Promise<string | null | undefined> {
      try {
        return await secrets.get(key);
      } catch (reason) {
        logFailure('reading from secure storage')(reason);
        return undefined;
      }
    },

    /** Null removes the text. */
    async write(value: string | null): Promise<boolean> {
      try {
        await inTurn(() => (value === null ? secrets.remove(key) : secrets.set(key, value)));
        return true;
      } catch (reason) {
        logFailure('writing to secure storage')(reason);
        return false;
      }
    },
  };
}
