/*
 * Checks what the server refuses, mostly by calling the application's own API functions against a
 * running server. Tests sign in with addresses of their own, provoke failures and compare their
 * `kind` or `code`; `failuresOf` gathers the failures of several calls. Plain `fetch` and `get`
 * are used where a request has to be malformed or needs special headers. The last tests cover the
 * planned answers that other tests can order.
 */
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
import {
  callTestApi,
  device,
  failuresOf,
  runServer,
  signInAs,
  submitSignInPage,
  today,
} from './testing';

// The secrets of the phone are replaced by a store that keeps nothing, so no session can be read
// back from it.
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

test('keeps responses out of the browser cache', async () => {
  // One call that works without a session and one about the signed-in user, so the header is
  // checked on both kinds.
  const answers = await Promise.all(
    ['auth/methods', 'me'].map((call) => fetch(`${location.origin}/api/app/v1/${call}`)),
  );
  expect(answers.map(({ headers }) => headers.get('Cache-Control'))).toEqual([
    'no-store',
    'no-store',
  ]);
});

test('answers only requests from pages of this machine', async () => {
  const methods = `${location.origin}/api/app/v1/auth/methods`;
  const statusWith = async (headers: HeadersInit) => (await fetch(methods, { headers })).status;
  expect(await statusWith({ Origin: location.origin })).toBe(200);
  // Same address, but another origin: the header alone leads to the refusal.
  expect(await statusWith({ Origin: 'https://ovra.example' })).toBe(403);

  // A foreign domain may point to this machine. `fetch` cannot set the host header.
  const status = await new Promise((resolve) => {
    get(methods, { headers: { Host: 'ovra.example' } }, (answer) => resolve(answer.statusCode));
  });
  expect(status).toBe(403);
});

describe('invalid requests', () => {
  // Sends raw bodies, because the API functions would build valid ones. It returns just the
  // status.
  async function send(path: string, body: string, type = 'application/json') {
    // The server may respond and close the connection before it has read the whole body.
    const headers = { 'Content-Type': type, Connection: 'close' };
    return (await fetch(`${location.origin}${path}`, { method: 'POST', body, headers })).status;
  }

  // The same 300 kilobytes are too much for the ordinary paths but not for the one that takes
  // pictures, which has its own, higher limit.
  test.each([
    { path: '/api/app/v1/auth/google/native/start', body: 'no JSON', status: 400 },
    { path: '/api/app/v1/auth/email/request', body: 'no JSON', status: 400 },
    { path: '/api/app/v1/auth/email/request', kilobytes: 300, status: 413 },
    { path: '/api/app/v1/test/answers', kilobytes: 300, status: 413 },
    { path: '/sign-in/google', kilobytes: 300, status: 413 },
    // Within the limit for pictures, so it fails only for the missing session.
    { path: '/api/app/v1/ai/lab-extract', kilobytes: 300, status: 401 },
    { path: '/api/app/v1/ai/lab-extract', kilobytes: 9000, status: 413 },
  ])('$path returns $status', async ({ path, body, kilobytes = 0, status }) => {
    // A row without `body` sends a JSON string of the given size: 300 kilobytes become 307,200
    // letters and two quotation marks. The body is valid JSON, so only its size can cause the 413.
    expect(await send(path, body ?? JSON.stringify('x'.repeat(kilobytes * 1024)))).toBe(status);
  });

  test('an invalid form returns 400', async () => {
    // The content type lacks the boundary that separates the parts of such a form, so the body
    // cannot be parsed.
    expect(await send('/sign-in/google', 'x', 'multipart/form-data')).toBe(400);
  });
});

test('a proof can be redeemed once, after an account was chosen', async () => {
  const { authorizationUrl, proof } = await startGoogleNative();
  const refused = { code: 'sign_in_not_completed' };
  // The first attempt comes before an account was chosen. It must not use up the proof, since the
  // same proof succeeds below.
  await expect(finishGoogleNative(proof, device)).rejects.toMatchObject(refused);
  await submitSignInPage('google', authorizationUrl, { name: 'א', email: 'once@people.example' });
  await finishGoogleNative(proof, device);
  await expect(finishGoogleNative(proof, device)).rejects.toMatchObject(refused);
});

test('limits the attempts for a code, and refuses wrong passwords', async () => {
  const email = 'guess@people.example';
  await requestEmailCode({ email });
  const codes: unknown[] = [];
  for (let guess = 0; guess < 6; guess += 1) {
    // Restarts after three wrong guesses, to show that the count outlives the process. If it began
    // again at zero, the sixth guess would be the third since the restart and still get
    // `wrong_code`.
    if (guess === 3) await restart();
    const [failure] = await failuresOf([verifyEmailCode({ email, code: 'x', device })]);
    codes.push(failure);
  }
  // Five guesses are judged, and the sixth is refused without regard to the code.
  expect(codes).toMatchObject([
    ...Array.from({ length: 5 }, () => ({ code: 'wrong_code' })),
    { code: 'too_many_attempts' },
  ]);

  const { own } = await signInAs(email);
  // The account has no password yet, so the empty current one is accepted. From here on, a wrong
  // current password matters.
  await changePassword({ currentPassword: '', newPassword: 'a long one' }, own);
  // An unknown address fails with the same kind as a wrong password, so the kind does not tell
  // whether an account exists.
  expect(
    await failuresOf([
      changePassword({ currentPassword: 'x', newPassword: 'another one' }, own),
      loginWithPassword({ email, password: 'x', device }),
      loginWithPassword({ email: 'nobody@people.example', password: 'x', device }),
    ]),
  ).toMatchObject([{ kind: 'forbidden' }, { kind: 'unauthorized' }, { kind: 'unauthorized' }]);
});

// A group that does not exist gets the same answer as one the caller is not in, so the refusal
// does not reveal which groups there are.
test('refuses all calls for a group to non-members', async () => {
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

test('refuses to join twice, and invites by normal members', async () => {
  const { own } = await signInAs('joiner@people.example');
  const { id } = await joinGroup({ code: OPEN_INVITE }, own);
  // The invite itself is still good on the second call; the membership is what stands in the way.
  // The second code has the usual length but belongs to no invite.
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

test('removes invisible characters from names', async () => {
  const { own } = await signInAs('joker@people.example');
  // Removes a character that reverses the writing direction and a line break; the visible letters
  // stay as they are.
  expect((await createGroup({ name: '\u202eיחד\n' }, own)).name).toBe('יחד');
  // This name consists of invisible characters only. Nothing is left after the removal, and an
  // empty name is refused instead of stored.
  const nameless = createGroup({ name: '\u200f\u200b' }, own);
  await expect(nameless).rejects.toMatchObject({ code: 'invalid_request' });
});

test('refuses writes for another account than the one they name', async () => {
  const { session, own } = await signInAs('newcomer@people.example');
  const { id } = await createGroup({ name: 'שלי' }, own);
  // The session belongs to the newcomer, while each write below names this other account as its
  // owner.
  const expectedOwnerId = 'friend-dana';
  // The phone takes the session for another account's.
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
  // One refusal for every write, whatever it would change: account, sharing, photos or lab
  // document.
  expect(failures).toMatchObject(failures.map(() => ({ code: 'owner_mismatch' })));
});

describe('hidden data of a member', () => {
  test('name and picture are left out everywhere', async () => {
    await signInAs('noa@ovra.example');
    const hidden = { displayName: null, avatarUrl: null };
    const { rows } = await getGroupLeaderboard('family');
    // Members and leaderboard are separate answers, so each has to leave the data out by itself.
    for (const list of [await getGroupMembers('family'), rows]) {
      expect(list.find(({ userId }) => userId === 'friend-michal')).toMatchObject(hidden);
    }
    expect(await getMemberDisplayProfile('family', 'friend-michal')).toEqual({
      displayName: null,
      avatarDataUri: null,
    });
  });

  test('photos are refused without the consent, and deleted when meals are hidden', async () => {
    const { own } = await signInAs('shy@people.example');
    const { id } = await createGroup({ name: 'ביישנים' }, own);
    await updateGroupSharing(id, { visibility: all, summary }, own);
    const photos = [{ mealId: 'm1', thumbnailJpegBase64: photoText('salad') }];
    const upload = (consentVersion: string) =>
      updateGroupMealPhotos(id, { date: today, consentVersion, photos }, own);
    // Reads the member's photos afresh on each call. The group has just one member, so the first
    // entry is the caller.
    const mine = async () => (await getGroupMembers(id))[0]?.mealPhotos;

    // Sharing meals with the group is not enough; photos need a consent of their own.
    await expect(upload('guess')).rejects.toMatchObject({ code: 'photos_not_shared' });
    await setMealPhotoVisibility(true, own);
    // The upload has to name the consent version that the server reports, so it is read after the
    // consent was given.
    await upload((await mine())?.consentVersion ?? '');
    expect((await mine())?.photos).toHaveLength(1);

    await updateGroupSharing(id, { visibility: { ...all, meals: false }, summary }, own);
    expect(await mine()).toMatchObject({ visible: false, photos: [] });
    // Meals are visible again but the photos stay gone, which shows that hiding deleted them and
    // did not merely filter them out.
    await updateGroupSharing(id, { visibility: all, summary }, own);
    expect(await mine()).toMatchObject({ visible: true, photos: [] });
  });
});

describe('mock responses', () => {
  test('fail for a number of calls', async () => {
    await signInAs('tester@people.example');
    // Holds for one answer, so the second `getMe` below gets the real one.
    await callTestApi('/answers', { path: '/me', times: 1, status: 503, code: 'down' });
    await expect(getMe()).rejects.toMatchObject({ kind: 'server', code: 'down' });
    expect((await getMe()).user?.email).toBe('tester@people.example');
  });

  // With `in-body` the headers arrive and only the body stalls, so cancelling has to work while
  // the body is being read too.
  test.each(['before-answer', 'in-body'])('can hang %s', async (hangs) => {
    await callTestApi('/answers', { path: '/auth/methods', times: 1, hangs });
    // The planned answer never finishes; the signal ends the call after 200 milliseconds.
    const call = getAuthMethods({ signal: AbortSignal.timeout(200) });
    await expect(call).rejects.toMatchObject({ kind: 'cancelled' });
  });
});
