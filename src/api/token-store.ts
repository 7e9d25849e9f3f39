import { storedSecret } from './stored-secret';

export const TOKEN_KEY = 'ovra.auth.token.v1';

/** Undefined until secure storage has been read. Afterwards it is newer than secure storage. */
let cached: string | null | undefined;

const stored = storedSecret(TOKEN_KEY);

export async function readToken(): Promise<string | null> {
  if (cached !== undefined) return cached;
  const text = await stored.read();
  // A sign-in or sign-out may have set a newer token meanwhile. A failed read is repeated.
  if (cached === undefined && text !== undefined) cached = text || null;
  return cached ?? null;
}

/** Not used yet. */
export const hasToken = async () => (await readToken()) !== null;

/** Makes the next `readToken` read secure storage again. Not used yet. */
export function clearTokenCache(): void {
  cached = undefined;
}

/** Whether server calls still use this token. */
export function isCurrentToken(token: string): boolean {
  return cached === token;
}

/** The token that server calls use; null also before it has been read. */
export const currentToken = () => cached ?? null;

/** Resolves with false if secure storage failed: the token is then lost when the process ends. */
export function saveToken(token: string): Promise<boolean> {
  cached = token;
  return stored.write(token);
}

export async function clearToken(): Promise<void> {
  cached = null;
  await stored.write(null);
}

/**
 * Clears the token only if it is still this one: a late response to an old session must not end a
 * newer one. `onCleared` runs before secure storage has deleted it.
 */
export async function clearTokenIfMatches(token: string, onCleared: () => void): Promise<boolean> {
  if (cached !== token) return false;
  const cleared = clearToken();
  onCleared();
  await cleared;
  return true;
}
