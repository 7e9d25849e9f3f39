import { secrets } from '@/platform/secrets';

export const TOKEN_KEY = 'ovra.auth.token.v1';

/** The copy in memory decides; secure storage follows it. Undefined: not read yet. */
let cached: string | null | undefined;

let lastWrite: Promise<unknown> = Promise.resolve();

/** Writes reach the storage in the order in which they were asked for. */
function write(step: () => Promise<void>): Promise<boolean> {
  const written = lastWrite.then(step).then(
    () => true,
    () => false,
  );
  lastWrite = written;
  return written;
}

export async function readToken(): Promise<string | null> {
  if (cached !== undefined) return cached;
  const stored = await Promise.resolve()
    .then(() => secrets.get(TOKEN_KEY))
    .catch(() => null);
  // Someone may have signed in or out meanwhile: theirs is the newer truth.
  if (cached === undefined) cached = stored || null;
  return cached;
}

/** Whether this token is still the one that calls are made with. */
export function isStoredToken(token: string): boolean {
  return cached === token;
}

/** False when secure storage refused it: the token then lives only as long as the process. */
export function saveToken(token: string): Promise<boolean> {
  cached = token;
  return write(() => secrets.set(TOKEN_KEY, token));
}

export async function clearToken(): Promise<void> {
  cached = null;
  await write(() => secrets.remove(TOKEN_KEY));
}

/**
 * Clears the token only while it is still this one, so that a late answer to an old sign-in never
 * ends a newer one. The callback runs as soon as the token is forgotten, before its deletion ends.
 */
export async function clearTokenIfMatches(token: string, onCleared: () => void): Promise<boolean> {
  if (cached !== token) return false;
  const cleared = clearToken();
  onCleared();
  await cleared;
  return true;
}
