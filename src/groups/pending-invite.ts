import { z } from 'zod';
import { oneAtATime } from '@/platform/in-turn';
import { sessionSecrets } from '@/platform/session-secrets';
import { validInviteLinkCode } from './invite-links';

const KEY = 'ovra.pendingGroupInvite.v1';
const KEPT_FOR = 24 * 60 * 60 * 1000;

const record = z.object({
  code: z.string().refine((code) => validInviteLinkCode(code) !== null),
  savedAt: z.number(),
});

const inTurn = oneAtATime();

function codeIn(text: string, now: number): string | null {
  try {
    const { code, savedAt } = record.parse(JSON.parse(text));
    return savedAt <= now && now - savedAt < KEPT_FOR ? code : null;
  } catch {
    return null;
  }
}

async function read(now: number): Promise<string | null> {
  const text = await sessionSecrets.get(KEY);
  if (text === null) return null;
  const code = codeIn(text, now);
  if (!code) await sessionSecrets.remove(KEY);
  return code;
}

/** Keeps an invite for a day, so that whoever has to sign in first still reaches the group. */
export function rememberGroupInvite(code: string, savedAt = Date.now()): Promise<void> {
  return inTurn(async () => {
    if (validInviteLinkCode(code)) await sessionSecrets.set(KEY, JSON.stringify({ code, savedAt }));
  });
}

export function pendingGroupInvite(now = Date.now()): Promise<string | null> {
  return inTurn(() => read(now));
}

/** Of whoever leaves without a trace. */
export function forgetGroupInvites(): Promise<void> {
  return inTurn(() => sessionSecrets.remove(KEY));
}

/** Forgets this invite; another one that was remembered meanwhile stays. */
export function clearGroupInvite(code: string): Promise<void> {
  return inTurn(async () => {
    if ((await read(Date.now())) === code) await sessionSecrets.remove(KEY);
  });
}
