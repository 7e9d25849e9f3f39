import { beforeEach, expect, test, vi } from 'vitest';
import { deleteMyAccount, getMe } from '@/api/account';
import { meResult } from '@/api/account-schemas';
import { ApiError } from '@/api/api-error';
import { readToken } from '@/api/token-store';
import { labFolder } from '@/labs/save-lab-report';
import { pictures } from '@/platform/pictures';
import { secrets } from '@/platform/secrets';
import { sessionSecrets } from '@/platform/session-secrets';
import { system } from '@/platform/system';
import { clipFolder } from '@/sleep/sound/recording-files';
import { activeNightKey, SETTINGS_KEY } from '@/store/keys';
import { storeSession, withWorkoutOwnerLock } from '@/store/owner-lock';
import { openReplacementStore } from '@/store/replacement-store';
import { callAs, callAsNobody } from '@/testing/account';
import { testApp } from '@/testing/app';
import { phoneFiles } from '@/testing/memory-files';
import { emptyStore, type TestStore } from '@/testing/stores';
import { deletion } from '.';
import { type DeletionStage, noteDeletion, unfinishedDeletions } from './unfinished-deletions';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));
vi.mock('@/api/account', () => ({ deleteMyAccount: vi.fn(), getMe: vi.fn() }));
const getStore = vi.hoisted(() => vi.fn());
vi.mock('@/store/get-store', () => ({ getStore }));

const storage = new Map<string, string>();
vi.stubGlobal('localStorage', {
  getItem: (key: string) => storage.get(key) ?? null,
  setItem: (key: string, text: string) => storage.set(key, text),
  removeItem: (key: string) => storage.delete(key),
});
vi.stubGlobal('sessionStorage', localStorage);

const finishSession = vi.fn(async (): Promise<void> => undefined);
const end = vi.fn();
const ask = vi.spyOn(system, 'ask').mockResolvedValue(null);
let store: TestStore;
const record = () =>
  testApp({
    store,
    session: { ownerId: 'dana', groupId: '', isDemo: false },
    beginDeletion: () => end,
  });
const reports = () => store.count('lab_document', { ownerId: 'dana' });

beforeEach(async () => {
  phoneFiles.clear();
  store = storeSession(await emptyStore()) as TestStore;
  getStore.mockResolvedValue(store);
  await callAs('dana');
  vi.mocked(deleteMyAccount).mockResolvedValue({ finishSession });
  vi.mocked(getMe).mockRejectedValue(new ApiError('unauthorized'));
  await store.upsertMany('lab_document', [
    { id: 'file', ownerId: 'dana', fileUri: phoneFiles.put(`${labFolder('dana')}/file.pdf`) },
    { id: 'gone', ownerId: 'dana', fileUri: `${labFolder('dana')}/gone.pdf` },
    { id: 'by hand', ownerId: 'dana' },
  ]);
});

test('deletes all files of the owner, and none that another owner still uses', async () => {
  const filesOfOthers = [
    phoneFiles.put(`${labFolder('omer')}/file.pdf`),
    phoneFiles.put(`${clipFolder()}/omer.wav`),
    phoneFiles.put(`${pictures.copyFolders()[0]}/omer.jpg`),
    phoneFiles.put('file:///phone/documents/profile-photos/dana-2-17.jpg'),
  ];
  phoneFiles.put('file:///phone/documents/profile-photos/dana-17.jpg');
  phoneFiles.put(`${clipFolder()}/unnamed.wav`);
  phoneFiles.put(`${pictures.copyFolders()[0]}/chosen.jpg`);
  await store.upsert('night_sound', { id: 'snore', ownerId: 'omer', clipPath: filesOfOthers[1] });
  await store.upsert('app_meta', {
    key: activeNightKey('omer'),
    value: `{"uri":"${filesOfOthers[2]}"}`,
  });

  await deletion.deleteLocalOwnerData(record());
  expect(phoneFiles.addresses().sort()).toEqual(filesOfOthers.sort());
  expect(await reports()).toBe(0);
  expect(end).toHaveBeenCalledExactlyOnceWith(true);
  const lateWrite = withWorkoutOwnerLock(store, 'dana', async () => undefined);
  await expect(lateWrite).rejects.toThrow('deleted meanwhile');

  // The same owner starts a new record, and then deletes the account.
  const another = storeSession(Object.getPrototypeOf(store)) as TestStore;
  await another.upsert('lab_document', { id: 'new', ownerId: 'dana' });
  expect(await deletion.deleteAccountFlow(record())).toBe('done');
  expect(await reports()).toBe(0);
});

test.each([
  { what: 'a file that cannot be deleted', fileUri: () => `${labFolder('dana')}/locked.pdf` },
  { what: "another owner's file", fileUri: () => `${labFolder('omer')}/file.pdf` },
  { what: 'a path out of the folder', fileUri: () => `${labFolder('dana')}/%2e%2e/omer/file.pdf` },
])('keeps the rows for another try when they refer to $what', async ({ fileUri }) => {
  phoneFiles.lock(phoneFiles.put(fileUri()));
  await store.upsert('lab_document', { id: 'bad', ownerId: 'dana', fileUri: fileUri() });
  const wiped = deletion.deleteLocalOwnerData(record());
  await expect(wiped).rejects.toThrow('Lab document deletion failed');
  expect(phoneFiles.addresses()).toEqual([fileUri()]);
  expect(await reports()).toBe(4);
  expect(end).toHaveBeenCalledExactlyOnceWith(false);
});

test('deletes what was entered while the database did not open', async () => {
  const replacement = await openReplacementStore();
  await replacement.upsert('app_meta', { key: SETTINGS_KEY, value: '{}', updatedAt: '' });
  expect([...storage.keys()]).toContain('ovra.v1.app_meta');
  await deletion.deleteLocalOwnerData(record());
  expect([...storage.keys()].filter((key) => key.startsWith('ovra.v1'))).toEqual([]);
});

test('deletes the record also when the secure storage refuses', async () => {
  for (const storage of [secrets, sessionSecrets]) {
    vi.spyOn(storage, 'remove').mockRejectedValueOnce(new Error('locked'));
  }
  await deletion.deleteLocalOwnerData(record());
  expect([await reports(), phoneFiles.addresses()]).toEqual([0, []]);
  expect(end).toHaveBeenCalledExactlyOnceWith(true);
});

test('stops deleting when another account signs in', async () => {
  const app = { ...record(), stopStepCounting: () => callAs('omer') };
  await expect(deletion.deleteLocalOwnerData(app)).rejects.toThrow('Account transition');
  expect(await reports()).toBe(3);
  await expect(deletion.deleteLocalOwnerData(record())).rejects.toThrow('Account transition');
});

test.each<{ stage: DeletionStage; who: string | null; left: number }>([
  { stage: 'record', who: 'dana', left: 0 },
  { stage: 'account', who: 'dana', left: 0 },
  { stage: 'account', who: null, left: 0 },
  { stage: 'account', who: 'omer', left: 0 },
  { stage: 'asked', who: 'dana', left: 3 },
  { stage: 'asked', who: null, left: 0 },
])('an interrupted deletion ("$stage") leaves $left reports when $who restarts', async (cut) => {
  await noteDeletion(store, 'dana', cut.stage);
  await store.upsert('lab_document', { id: 'theirs', ownerId: 'omer' });
  await (cut.who ? callAs(cut.who) : callAsNobody());
  await deletion.finishDeletions({ store, forgetOwnerSettings: async () => undefined });
  expect(await reports()).toBe(cut.left);
  expect(await store.count('lab_document', { ownerId: 'omer' })).toBe(1);

  await deletion.keepAccount('dana');
  expect(await unfinishedDeletions(store)).toEqual([]);
});

test.each([
  {
    when: 'at the start',
    confirm: async () => {
      vi.mocked(getMe).mockResolvedValueOnce(meResult.parse({ user: { id: 'dana' } }));
    },
  },
  { when: 'before a start without it', confirm: () => deletion.keepAccount('dana') },
])('keeps the record when the account is confirmed $when', async ({ confirm }) => {
  await noteDeletion(store, 'dana', 'account');
  await callAsNobody();
  await deletion.keepAccount('dana');
  await callAs('dana');
  expect(await unfinishedDeletions(store)).toEqual([['dana', 'account']]);

  await confirm();
  await deletion.finishDeletions({ store, forgetOwnerSettings: async () => undefined });
  expect([await reports(), await unfinishedDeletions(store)]).toEqual([3, []]);
  expect(await readToken()).not.toBeNull();
});

test('notes a deletion before the request is sent, until everything is deleted', async () => {
  phoneFiles.lock(`${labFolder('dana')}/file.pdf`);
  const noted: unknown[] = [];
  vi.mocked(deleteMyAccount).mockImplementation(async () => {
    noted.push(...(await unfinishedDeletions(store)));
    return { finishSession };
  });
  expect(await deletion.deleteAccountFlow(record())).toBe('local-error');
  const restart = () =>
    deletion.finishDeletions({ store, forgetOwnerSettings: async () => undefined });
  await restart();
  expect([...noted, ...(await unfinishedDeletions(store))]).toEqual([
    ['dana', 'asked'],
    ['dana', 'account'],
  ]);
  phoneFiles.unlock();
  await restart();
  expect([await reports(), await unfinishedDeletions(store)]).toEqual([0, []]);
});

const lost = new ApiError('timeout');
test.each([
  { when: 'refused', refusal: new ApiError('forbidden'), result: 'server-error', left: 3 },
  {
    when: 'refused because of the sign-in',
    refusal: new ApiError('unauthorized'),
    result: 'server-error',
    left: 3,
  },
  { when: 'lost', refusal: lost, me: new ApiError('offline'), result: 'server-error', left: 3 },
  {
    when: 'lost after the deletion',
    refusal: lost,
    me: new ApiError('unauthorized'),
    result: 'done',
    left: 0,
  },
])('returns $result when the request is $when', async ({ refusal, me, result, left }) => {
  vi.mocked(deleteMyAccount).mockRejectedValue(refusal);
  if (me) vi.mocked(getMe).mockRejectedValue(me);
  expect(await deletion.deleteAccountFlow(record())).toBe(result);
  expect(await reports()).toBe(left);
  expect(finishSession).not.toHaveBeenCalled();
});

test.each([
  { me: new ApiError('unauthorized'), result: 'done', left: 0 },
  { me: null, result: 'server-error', left: 3 },
])('returns $result when it was lost offline, is refused, and /me gives $me', async (again) => {
  vi.mocked(deleteMyAccount).mockRejectedValueOnce(lost);
  vi.mocked(getMe).mockRejectedValueOnce(new ApiError('offline'));
  expect(await deletion.deleteAccountFlow(record())).toBe('server-error');

  vi.mocked(deleteMyAccount).mockRejectedValueOnce(new ApiError('unauthorized'));
  if (!again.me) vi.mocked(getMe).mockResolvedValueOnce(meResult.parse({ user: { id: 'dana' } }));
  expect(await deletion.deleteAccountFlow(record())).toBe(again.result);
  expect([await reports(), await unfinishedDeletions(store)]).toEqual([again.left, []]);
});

test('does not report a failure when the deletion is chosen again while it runs', async () => {
  finishSession.mockImplementationOnce(callAsNobody);
  await Promise.all([deletion.deleteAccountFlow(record()), deletion.deleteAccountFlow(record())]);
  expect(deleteMyAccount).toHaveBeenCalledOnce();
  expect(ask).not.toHaveBeenCalled();
});

test.each([
  { me: 'offline', next: 'the server refuses the token', left: 0 },
  { me: 'timeout', next: 'the server refuses the token', left: 0 },
  // The account may still exist: a changed password ends the session as well.
  { me: 'server', next: 'the server refuses the token', left: 3 },
  { me: 'rateLimited', next: 'the server refuses the token', left: 3 },
  { me: 'invalidResponse', next: 'the server refuses the token', left: 3 },
  { me: 'offline', next: 'the server confirms the account, or its user signs out', left: 3 },
] as const)(
  'leaves $left reports when it was lost, /me fails ($me), and then $next',
  async ({ me, next, left }) => {
    vi.mocked(deleteMyAccount).mockRejectedValue(lost);
    vi.mocked(getMe).mockRejectedValue(new ApiError(me));
    expect(await deletion.deleteAccountFlow(record())).toBe('server-error');
    if (next !== 'the server refuses the token') await deletion.keepAccount('dana');
    await callAsNobody();
    await deletion.finishDeletions({ store, forgetOwnerSettings: async () => undefined });
    expect(await reports()).toBe(left);
  },
);

test('signs out of a deleted account, even if its record could not be deleted', async () => {
  phoneFiles.lock(`${labFolder('dana')}/file.pdf`);
  expect(await deletion.deleteAccountFlow(record())).toBe('local-error');
  expect(ask).toHaveBeenCalledOnce();
  expect(finishSession).toHaveBeenCalledOnce();

  vi.mocked(deleteMyAccount).mockImplementation(async () => {
    await callAs('omer');
    return { finishSession };
  });
  expect(await deletion.deleteAccountFlow(record())).toBe('account-changed');
  expect(await reports()).toBe(3);
  expect(finishSession).toHaveBeenCalledTimes(2);
});
