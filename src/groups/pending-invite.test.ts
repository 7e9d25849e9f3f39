// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest';
import { clearGroupInvite, pendingGroupInvite, rememberGroupInvite } from './pending-invite';

const CODE = 'ABCD2345';
const KEY = 'ovra.pendingGroupInvite.v1';
const DAY = 24 * 60 * 60 * 1000;
const now = Date.parse('2026-03-02T08:00:00Z');

afterEach(() => {
  vi.restoreAllMocks();
  sessionStorage.clear();
});

test.each([
  { when: 'a moment less than a day ago', savedAt: now - DAY + 1, found: CODE },
  { when: 'a whole day ago', savedAt: now - DAY, found: null },
  { when: 'in the future', savedAt: now + 1, found: null },
])('returns $found for an invite stored $when', async ({ savedAt, found }) => {
  await rememberGroupInvite(CODE, savedAt);

  expect(await pendingGroupInvite(now)).toBe(found);
  expect(sessionStorage.getItem(KEY) !== null).toBe(found !== null);
});

test.each(['{', 'null', '{"code":"ABCD2345"}', `{"code":"abcd2345","savedAt":${now}}`])(
  'removes the damaged record %s',
  async (text) => {
    sessionStorage.setItem(KEY, text);

    expect(await pendingGroupInvite(now)).toBeNull();
    expect(sessionStorage.getItem(KEY)).toBeNull();
  },
);

test('clears only the invite with the given code', async () => {
  await rememberGroupInvite(CODE);
  await rememberGroupInvite('not a code');
  await clearGroupInvite('WXYZ6789');
  expect(await pendingGroupInvite()).toBe(CODE);

  await clearGroupInvite(CODE);
  expect(await pendingGroupInvite()).toBeNull();
});

test('works again after a write has failed', async () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementationOnce(() => {
    throw new Error('full');
  });
  const first = rememberGroupInvite(CODE);
  const second = rememberGroupInvite('WXYZ6789');

  await expect(first).rejects.toThrow('full');
  await second;
  expect(await pendingGroupInvite()).toBe('WXYZ6789');
});
