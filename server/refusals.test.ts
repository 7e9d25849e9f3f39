import { get } from 'node:http';
import { describe, expect, test, vi } from 'vitest';
import { changePassword, deleteMyAccount, getMe } from '@/api/account';
import { cacheAccount } from '@/api/account-cache';
import { accountUser } from '@/api/account-schemas';
import {
  createGroup,
  createInvite,
  getGroupGoal,
  getGroupLeaderboard,
  getGroupMembers,
  getMemberDisplayProfile,
  joinGroup,
} from '@/api/groups';
import { postLabExtraction } from '@/api/labs';
import {
  getOwnGroupSharing,
  setMealPhotoVisibility,
  updateGroupMealPhotos,
  updateGroupSharing,
  updateGroupSharingSummary,
} from '@/api/sharing';
import {
  finishGoogleNative,
  getAuthMethods,
  loginWithPassword,
  requestEmailCode,
  startGoogleNative,
  verifyEmailCode,
} from '@/api/sign-in';
import { OPEN_INVITE } from './fixtures/people';
import { photoText } from './fixtures/photos';
import { choose, device, failuresOf, rehearse, runServer, signInAs, today } from './testing';

vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

const { restart } = runServer();

const all = { smoking: true, meals: true, steps: true, labs: true, screenTime: true };
const summary = {
  smokingToday: 3,
  mealsToday: 2,
  stepsToday: 1,
  labsCount: 1,
  screenTimeMinutesToday: 9,
};

test('no browser keeps an answer for whoever comes next', async () => {
  const answers = await Promise.all(
    ['auth/methods', 'me'].map((call) => fetch(`${location.origin}/api/app/v1/${call}`)),
  );
  expect(answers.map(({ headers }) => headers.get('Cache-Control'))).toEqual([
    'no-store',
    'no-store',
  ]);
});

test('only this machine is answered, and only its own pages', async () => {
  const methods = `${location.origin}/api/app/v1/auth/methods`;
  const statusWith = async (headers: HeadersInit) => (await fetch(methods, { headers })).status;
  expect(await statusWith({ Origin: location.origin })).toBe(200);
  expect(await statusWith({ Origin: 'https://ovra.example' })).toBe(403);

  // A foreign page's own name may lead here; it travels as the host, which fetch does not let us set.
  const status = await new Promise((resolve) => {
    get(methods, { headers: { Host: 'ovra.example' } }, (answer) => resolve(answer.statusCode));
  });
  expect(status).toBe(403);
});

describe('what nobody sends by mistake', () => {
  async function send(path: string, body: string, type = 'application/json') {
    // The server closes the connection on whoever still sends after its answer.
    const headers = { 'Content-Type': type, Connection: 'close' };
    return (await fetch(`${location.origin}${path}`, { method: 'POST', body, headers })).status;
  }

  test.each([
    { path: '/api/app/v1/auth/google/native/start', body: 'no JSON', status: 400 },
    { path: '/api/app/v1/auth/email/request', body: 'no JSON', status: 400 },
    { path: '/api/app/v1/auth/email/request', kilobytes: 300, status: 413 },
    { path: '/api/app/v1/test/answers', kilobytes: 300, status: 413 },
    { path: '/sign-in/google', kilobytes: 300, status: 413 },
    // Signed out, but not too large.
    { path: '/api/app/v1/ai/lab-extract', kilobytes: 300, status: 401 },
    { path: '/api/app/v1/ai/lab-extract', kilobytes: 9000, status: 413 },
  ])('$path: $status', async ({ path, body, kilobytes = 0, status }) => {
    expect(await send(path, body ?? JSON.stringify('x'.repeat(kilobytes * 1024)))).toBe(status);
  });

  test('a form that is none', async () => {
    expect(await send('/sign-in/google', 'x', 'multipart/form-data')).toBe(400);
  });
});

test('a proof opens one session, and only after someone has chosen', async () => {
  const { authorizationUrl, proof } = await startGoogleNative();
  const refused = { code: 'sign_in_not_completed' };
  await expect(finishGoogleNative(proof, device)).rejects.toMatchObject(refused);
  await choose('google', authorizationUrl, { name: 'א', email: 'once@people.example' });
  await finishGoogleNative(proof, device);
  await expect(finishGoogleNative(proof, device)).rejects.toMatchObject(refused);
});

test('codes and passwords cannot be guessed', async () => {
  const email = 'guess@people.example';
  await requestEmailCode({ email });
  const codes: unknown[] = [];
  for (let guess = 0; guess < 6; guess += 1) {
    if (guess === 3) await restart();
    const [failure] = await failuresOf([verifyEmailCode({ email, code: 'x', device })]);
    codes.push(failure);
  }
  expect(codes).toMatchObject([
    ...Array.from({ length: 5 }, () => ({ code: 'wrong_code' })),
    { code: 'too_many_attempts' },
  ]);

  const { own } = await signInAs(email);
  await changePassword({ currentPassword: '', newPassword: 'a long one' }, own);
  expect(
    await failuresOf([
      changePassword({ currentPassword: 'x', newPassword: 'another one' }, own),
      loginWithPassword({ email, password: 'x', device }),
      loginWithPassword({ email: 'nobody@people.example', password: 'x', device }),
    ]),
  ).toMatchObject([{ kind: 'forbidden' }, { kind: 'unauthorized' }, { kind: 'unauthorized' }]);
});

test('a group is closed to everybody but its members', async () => {
  const { own } = await signInAs('stranger@people.example');
  const failures = await failuresOf([
    getGroupMembers('family'),
    getGroupLeaderboard('family'),
    getGroupGoal('family'),
    getOwnGroupSharing('family'),
    createInvite('family', own),
    getMemberDisplayProfile('family', 'friend-dana'),
    updateGroupSharing('family', { visibility: all, summary }, own),
    getGroupMembers('no such group'),
  ]);
  expect(failures).toMatchObject(failures.map(() => ({ kind: 'forbidden' })));
});

test('people join once, and only managers invite', async () => {
  const { own } = await signInAs('joiner@people.example');
  const { id } = await joinGroup({ code: OPEN_INVITE }, own);
  expect(
    await failuresOf([
      joinGroup({ code: OPEN_INVITE }, own),
      joinGroup({ code: 'NNNNNNNN' }, own),
      createInvite(id, own),
    ]),
  ).toMatchObject([
    { code: 'already_member' },
    { code: 'invite_not_found' },
    { code: 'only_managers_invite' },
  ]);
});

test('names can be read, and numbers can be', async () => {
  const { own } = await signInAs('joker@people.example');
  const { id, name } = await createGroup({ name: '\u202eיחד\n' }, own);
  expect(name).toBe('יחד');
  const share = (numbers: Partial<typeof summary>) =>
    updateGroupSharing(id, { visibility: all, summary: { ...summary, ...numbers } }, own);
  const failures = await failuresOf([
    createGroup({ name: '\u200f\u200b' }, own),
    share({ smokingToday: -5 }),
    share({ screenTimeMinutesToday: 20_576 * 60 }),
  ]);
  expect(failures).toMatchObject(failures.map(() => ({ code: 'invalid_request' })));
});

test('no write lands on another account than the one it names', async () => {
  const { session, own } = await signInAs('newcomer@people.example');
  const { id } = await createGroup({ name: 'שלי' }, own);
  const expectedOwnerId = 'friend-dana';
  // A phone that takes the account for another one.
  await cacheAccount(session.token, accountUser.parse({ id: expectedOwnerId }));
  const isCurrent = () => true;
  const document = { documentRef: 'data:application/pdf;base64,', locale: 'he' };
  const photos = { date: today, consentVersion: '', photos: [] };
  const failures = await failuresOf([
    deleteMyAccount(expectedOwnerId, isCurrent),
    updateGroupSharingSummary(id, summary, { expectedOwnerId }),
    updateGroupMealPhotos(id, photos, { expectedOwnerId }),
    setMealPhotoVisibility(true, { expectedOwnerId }),
    postLabExtraction(document, { expectedOwnerId }),
  ]);
  expect(failures).toMatchObject(failures.map(() => ({ code: 'owner_mismatch' })));
});

describe('what a member hides', () => {
  test('name and picture stay hidden everywhere', async () => {
    await signInAs('noa@ovra.example');
    const hidden = { displayName: null, avatarUrl: null };
    const { rows } = await getGroupLeaderboard('family');
    for (const list of [await getGroupMembers('family'), rows]) {
      expect(list.find(({ userId }) => userId === 'friend-michal')).toMatchObject(hidden);
    }
    expect(await getMemberDisplayProfile('family', 'friend-michal')).toEqual({
      displayName: null,
      avatarDataUri: null,
    });
  });

  test('photos are neither taken nor shown without the consent, or with meals hidden', async () => {
    const { own } = await signInAs('shy@people.example');
    const { id } = await createGroup({ name: 'ביישנים' }, own);
    await updateGroupSharing(id, { visibility: all, summary }, own);
    const photos = [{ mealId: 'm1', thumbnailJpegBase64: photoText('salad') }];
    const upload = (consentVersion: string) =>
      updateGroupMealPhotos(id, { date: today, consentVersion, photos }, own);
    const mine = async () => (await getGroupMembers(id))[0]?.mealPhotos;

    await expect(upload('guess')).rejects.toMatchObject({ code: 'photos_not_shared' });
    await setMealPhotoVisibility(true, own);
    await upload((await mine())?.consentVersion ?? '');
    expect((await mine())?.photos).toHaveLength(1);

    await updateGroupSharing(id, { visibility: { ...all, meals: false }, summary }, own);
    expect(await mine()).toMatchObject({ visible: false, photos: [] });
    await updateGroupSharing(id, { visibility: all, summary }, own);
    expect(await mine()).toMatchObject({ visible: true, photos: [] });
  });
});

describe('an answer can be chosen', () => {
  test('a failure, for a number of times', async () => {
    await signInAs('tester@people.example');
    await rehearse('/answers', { path: '/me', times: 1, status: 503, code: 'down' });
    await expect(getMe()).rejects.toMatchObject({ kind: 'server', code: 'down' });
    expect((await getMe()).user?.email).toBe('tester@people.example');
  });

  test.each(['before-answer', 'in-body'])('one that hangs %s', async (hangs) => {
    await rehearse('/answers', { path: '/auth/methods', times: 1, hangs });
    await expect(getAuthMethods({ timeoutMs: 200 })).rejects.toMatchObject({ kind: 'timeout' });
  });
});
