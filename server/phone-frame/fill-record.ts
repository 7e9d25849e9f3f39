import { z } from 'zod';
import { ACCOUNT_KEY } from '@/api/account-cache';
import type { PretendPhone } from '@/platform/pretend-phone';
import { liveThrough } from '@/testing/lived/live-through';

const DAYS = 21;

const savedAccount = z.object({ user: z.object({ id: z.string() }) }).nullable();

/** Fills the signed-in person's record with the last three weeks, and lets the phone tell the rest. */
export async function fillRecord({ record, clock, permissions }: PretendPhone) {
  // `readCachedAccount` would remember the first account here, also after another one has signed in.
  const account = savedAccount.parse(JSON.parse(localStorage.getItem(ACCOUNT_KEY) ?? 'null'));
  if (!account) return 'signedOut';
  const hasProfile = await liveThrough(record, account.user.id, new Date(clock.now()), DAYS);
  if (!hasProfile) return 'newcomer';
  for (const name of ['health-connect', 'usage-access', 'notifications', 'exact-alarms'] as const) {
    const { state, whenAsked } = permissions.all()[name];
    if (state === 'ask') permissions.set(name, whenAsked);
  }
  return 'filled';
}
