import { afterEach, expect, test, vi } from 'vitest';
import { ApiError } from '@/api/api-error';
import { he } from '@/i18n/he';
import { callAs } from '@/testing/account';
import { createGroupInvite, createMyGroup, joinGroupWithCode } from './group-calls';
import { groupAverage, inviteShareMessage, myLeaderboardRow } from './group-display';
import { checkInviteCode } from './invite-codes';
import { groupInviteLink } from './invite-links';
import { classifyJoinError } from './join-failure';

vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));
afterEach(() => vi.unstubAllGlobals());

const link = groupInviteLink('ABCD2345');
const own = { expectedOwnerId: 'dana' };
const { errors } = he.groups;

test.each([
  { typed: 'abc-234 xyz', code: 'ABC234XYZ' },
  { typed: '\u200Fabcd.2345_\u00A0', code: 'ABCD2345' },
  { typed: ` ${link}/`, code: 'ABCD2345' },
  { typed: `היי נועה! ${inviteShareMessage('ABCD2345')} להתראות`, code: 'ABCD2345' },
  // A field of one line may drop the line breaks.
  { typed: inviteShareMessage('ABCD2345').replaceAll('\n', ''), code: 'ABCD2345' },
  { typed: `Join us (\u2066${link}\u2069), or ${link}.`, code: 'ABCD2345' },
  { typed: `בואו: ${link}?from=chat`, problem: 'characters' },
  { typed: 'ABCD2340', problem: 'characters' },
  { typed: 'abcdl', problem: 'characters' },
  { typed: `${link}?from=chat`, problem: 'characters' },
  { typed: ' - _ . ', problem: 'empty' },
])('reads $typed as $code $problem', ({ typed, ...found }) => {
  expect(checkInviteCode(typed)).toEqual({ ok: 'code' in found, ...found });
});

test.each([
  { kind: 'conflict', code: 'ALREADY_used', failure: 'alreadyMember' },
  { kind: 'conflict', code: 'group_full', failure: 'groupFull' },
  { kind: 'notFound', code: 'invite_expired', failure: 'expired' },
  { kind: 'client', code: 'max_uses_reached', failure: 'exhausted' },
  { kind: 'conflict', code: 'invite_not_found', failure: 'notFound' },
  { kind: 'client', status: 410, failure: 'expired' },
  { kind: 'client', status: 422, failure: 'notFound' },
  { kind: 'notFound', failure: 'notFound' },
  { kind: 'forbidden', code: 'odd', failure: 'unknown' },
  { kind: 'timeout', failure: 'offline' },
] as const)('classifies $kind $code $status as $failure', ({ kind, failure, ...answer }) => {
  expect(classifyJoinError(new ApiError(kind, undefined, answer))).toBe(failure);
});

test.each([
  { what: 'an empty code', call: joinGroupWithCode(' ', own), message: errors.codeRequired },
  { what: 'a code with a 0', call: joinGroupWithCode('A0', own), message: errors.codeCharacters },
  { what: 'no name', call: createMyGroup('  ', own), message: errors.nameRequired },
])('sends no request for $what', async ({ call, message }) => {
  expect(await call).toEqual({ ok: false, failure: 'invalidFormat', message });
});

test('does not create a second group after the response was lost', async () => {
  await callAs('dana');
  const group = { id: 'family', name: 'משפחה', role: 'owner', memberCount: 1 };
  vi.stubGlobal('fetch', async (_: string, { method }: RequestInit) =>
    method === 'POST' ? new Response(null, { status: 503 }) : Response.json({ groups: [group] }),
  );
  const first = await createMyGroup(' משפחה ', own);
  expect(first).toMatchObject({ ok: false, message: errors.createFailed });
  expect(await createMyGroup('משפחה', own)).toMatchObject({ ok: true, value: { id: 'family' } });
});

test.each([
  { status: 200, result: { ok: true, value: { code: 'ABCD2345' } } },
  { status: 403, result: { ok: false, message: errors.inviteFailed } },
])('creates an invite, or says that it failed, when the server answers $status', async (row) => {
  await callAs('dana');
  vi.stubGlobal('fetch', async () => Response.json({ code: 'ABCD2345' }, { status: row.status }));
  expect(await createGroupInvite('family', own)).toMatchObject(row.result);
});

test('an invite is shared as a link, which has room for eight characters only', () => {
  expect(inviteShareMessage('ABCD2345')).toContain(link);
  expect(() => inviteShareMessage('ABCD23456')).toThrow('Invalid invitation code');
});

test('the group average counts eligible members only, and an empty id matches no row', () => {
  const row = (userId: string, average: number | null, eligible = true) => ({
    ...{ userId, average, eligible, displayName: null, avatarUrl: null },
    ...{ rank: null, validDays: null, corrected: false },
  });
  expect(groupAverage([row('a', 80), row('b', 70.01), row('c', 10, false)])).toBe(75.01);
  expect(groupAverage([row('a', null), row('b', 0)])).toBe(0);
  expect(groupAverage([row('c', 10, false)])).toBeNull();
  expect(myLeaderboardRow([row('', 80)], '')).toBeNull();
});
