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
])('an invite remembered $when is worth $found', async ({ savedAt, found }) => {
  await rememberGroupInvite(CODE, savedAt);

  expect(await pendingGroupInvite(now)).toBe(found);
  expect(sessionStorage.getItem(KEY) !== null).toBe(found !== null);
});

test.each(['{', 'null', '{"code":"ABCD2345"}', `{"code":"abcd2345","savedAt":${now}}`])(
  'a damaged record is removed: %s',
  async (text) => {
    sessionStorage.setItem(KEY, text);

    expect(await pendingGroupInvite(now)).toBeNull();
    expect(sessionStorage.getItem(KEY)).toBeNull();
  },
);

test('only the invite that was answered is forgotten', async () => {
  await rememberGroupInvite(CODE);
  await rememberGroupInvite('not a code');
  await clearGroupInvite('WXYZ6789');
  expect(await pendingGroupInvite()).toBe(CODE);

  await clearGroupInvite(CODE);
  expect(await pendingGroupInvite()).toBeNull();
});

test('a storage that fails once fails only the call that met it', async () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementationOnce(() => {
    throw new Error('full');
  });
  const refused = rememberGroupInvite(CODE);
  const kept = rememberGroupInvite('WXYZ6789');

  await expect(refused).rejects.toThrow('full');
  await kept;
  expect(await pendingGroupInvite()).toBe('WXYZ6789');
});
