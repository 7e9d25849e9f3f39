import { oneAtATime } from '@/platform/in-turn';
import { secrets } from '@/platform/secrets';

/**
 * One text in secure storage. Its writes arrive in the order of the calls, and nothing rejects:
 * what cannot be read is not there.
 */
export function storedSecret(key: string) {
  const inTurn = oneAtATime();

  return {
    async read(): Promise<string | null> {
      try {
        return await secrets.get(key);
      } catch {
        return null;
      }
    },

    /** Null removes it. False when secure storage refused. */
    write(value: string | null): Promise<boolean> {
      return inTurn(() => (value === null ? secrets.remove(key) : secrets.set(key, value))).then(
        () => true,
        () => false,
      );
    },
  };
}
