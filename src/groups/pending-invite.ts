import { z } from 'zod';
import { oneAtATime } from '@/platform/in-turn';
import { sessionSecrets } from '@/platform/session-secrets';
import { DAY_MS } from '@/platform/time-units';
import { validInviteLinkCode } from './invite-links';

const KEY = 'ovra.pendingGroupInvite.v1';
const EXPIRY_MS = DAY_MS;

const storedInvite = z.object({
  code: z.string().refine((code) => validInviteLinkCode(code) !== null),
  savedAt: z.number(),
});

const inTurn = oneAtATime();

function parseInvite(text: string, now: number): string | null {
  try {
    const { code, savedAt } = storedInvite.parse(JSON.parse(text));
    return savedAt <= now && now - savedAt < EXPIRY_MS ? code : null;
  } catch {
    return null;
  }
}

async function read(now: number): Promise<string | null> {
  const text = await sessionSecrets.get(KEY);
  if (text === null) return null;
  const code = parseInvite(text, now);
  if (!code) await sessionSecrets.remove(KEY);
  return code;
}

/** Stores an invite for a day, so that it is still there after signing in. */
export function rememberGroupInvite(code: string, savedAt = Date.now()): Promise<void> {
  return inTurn(async () => {
    if (validInviteLinkCode(code)) await sessionSecrets.set(KEY, JSON.stringify({ code, savedAt }));
  });
}

export function pendingGroupInvite(now = Date.now()): Promise<string | null> {
  return inTurn(() => read(now));
}

/** Forgets any invite, when the record is deleted. */
export function forgetGroupInvites(): Promise<void> {
  return inTurn(() => sessionSecrets.remove(KEY));
}

/** Forgets this invite, but not another one that was stored meanwhile. */
export function clearGroupInvite(code: string): Promise<void> {
  return inTurn(async () => {
    if ((await read(Date.now())) === code) await sessionSecrets.remove(KEY);
  });
}
