import { storedSecret } from './stored-secret';

export const TOKEN_KEY = 'ovra.auth.token.v1';

/** The copy in memory decides; secure storage follows it. Undefined: not read yet. */
let cached: string | null | undefined;

const stored = storedSecret(TOKEN_KEY);

export async function readToken(): Promise<string | null> {
  if (cached !== undefined) return cached;
  const kept = await stored.read();
  // Someone may have signed in or out meanwhile: theirs is the newer truth.
  if (cached === undefined) cached = kept || null;
  return cached;
}

export const hasToken = async () => (await readToken()) !== null;

/** The next reading goes to secure storage again. */
export function forgetReadToken(): void {
  cached = undefined;
}

/** Whether this token is still the one that calls are made with. */
export function isStoredToken(token: string): boolean {
  return cached === token;
}

/** The one that calls are made with, as far as it was read. */
export const currentToken = () => cached ?? null;

/** False when secure storage refused it: the token then lives only as long as the process. */
export function saveToken(token: string): Promise<boolean> {
  cached = token;
  return stored.write(token);
}

export async function clearToken(): Promise<void> {
  cached = null;
  await stored.write(null);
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
