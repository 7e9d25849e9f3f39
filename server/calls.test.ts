import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createAiProvider } from '@/ai/ai-client';
import { setAiConsent } from '@/ai/ai-consent';
import { changePassword, deleteMyAccount, getMe, getMySessions, logout } from '@/api/account';
import { getFoodProductByBarcode, getPopularFoodProducts, searchFoodProducts } from '@/api/food';
import {
  createGroup,
  createInvite,
  getGroupGoal,
  getGroupLeaderboard,
  getGroupMembers,
  getMemberDisplayProfile,
  getMyGroups,
  joinGroup,
} from '@/api/groups';
import { getLabAiStatus, postLabExtraction } from '@/api/labs';
import {
  getPublicDisplayProfileVisibility,
  savePublicDisplayProfile,
  setPublicDisplayProfileVisibility,
} from '@/api/profile';
import { getMyProgress, postProgress } from '@/api/progress';
import {
  getMealPhotoVisibility,
  getOwnGroupSharing,
  setMealPhotoVisibility,
  updateGroupMealPhotos,
  updateGroupSharing,
  updateGroupSharingSummary,
} from '@/api/sharing';
import {
  finishFacebookNative,
  finishFacebookWeb,
  finishGoogleNative,
  getAuthMethods,
  loginWithPassword,
  redeemLoginLink,
  requestEmailCode,
  signInWithFacebook,
  startFacebookNative,
  startFacebookWeb,
  startGoogleNative,
  verifyEmailCode,
} from '@/api/sign-in';
import { readToken } from '@/api/token-store';
import { getAppUpdateStatus } from '@/api/updates';
import { photoText } from './fixtures/photos';
import {
  callTestApi,
  device,
  now,
  runServer,
  signInAs,
  submitSignInPage,
  switchTo,
  today,
} from './testing';

vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

const server = runServer();

describe('signing in', () => {
  test('with Google, choosing an existing account', async () => {
    expect(await getAuthMethods()).toMatchObject({ google: true, facebook: false });
    const { authorizationUrl, proof } = await startGoogleNative();
    const { offered } = await submitSignInPage('google', authorizationUrl, {});
    const account = /value="([^"]+)">\s*<i[^>]*>נ/.exec(offered)?.[1] ?? '';
    const { returned } = await submitSignInPage('google', authorizationUrl, { account });
    expect(returned).toContain('ovra://auth/google?status=complete');
    expect((await finishGoogleNative(proof, device)).user?.displayName).toBe('נועה לוי');
  });

  test('with Facebook: native, by access token, and in a browser', async () => {
    const person = { name: 'פנינה', email: 'pnina@people.example' };
    const native = await startFacebookNative();
    await submitSignInPage('facebook', native.authorizationUrl, person);
    const { user } = await finishFacebookNative(native.proof, device);
    expect(user?.email).toBe(person.email);

    const { code } = await callTestApi('/facebook-token', { email: person.email });
    expect((await signInWithFacebook({ accessToken: code, device })).user?.id).toBe(user?.id);

    const web = await startFacebookWeb();
    await submitSignInPage('facebook', web.authorizationUrl, person);
    expect((await finishFacebookWeb(device)).user?.id).toBe(user?.id);
  });

  test('with a code by e-mail, a link, and a password', async () => {
    const email = 'gila@people.example';
    expect(await requestEmailCode({ email: ` ${email}` })).toMatchObject({ expiresInSeconds: 600 });
    const { code } = await callTestApi(`/email-code?email=${email}`);
    const session = await verifyEmailCode({ email, code, device });

    const link = await callTestApi('/login-link', { email });
    expect((await redeemLoginLink({ code: link.code, device })).user?.id).toBe(session.user?.id);

    const { id, own } = await switchTo(session);
    await changePassword({ currentPassword: '', newPassword: 'a long one' }, own);
    const { user } = await loginWithPassword({ email, password: 'a long one', device });
    expect(user?.id).toBe(id);
  });
});

test('keeps the session over a restart of the server, until the sign-out', async () => {
  const { id, session } = await signInAs('rina@people.example');
  await server.restart();
  const { user, loginMethods } = await getMe();
  expect(user?.id).toBe(id);
  expect(loginMethods).toMatchObject([{ method: 'google' }]);
  expect(await getMySessions()).toMatchObject([{ current: true, deviceName: device.name }]);

  await logout(session.token);
  await expect(getMe()).rejects.toMatchObject({ kind: 'unauthorized' });
  expect(await readToken()).toBe(null);
});

test('passes a group to another member when its owner deletes the account', async () => {
  const heir = await signInAs('heir@people.example');
  const owner = await signInAs('leaver@people.example');
  const { id: groupId } = await createGroup({ name: ' נשארים ' }, owner.own);
  const { code } = await createInvite(groupId, owner.own);
  await switchTo(heir.session);
  expect(await joinGroup({ code: ` ${code.toLowerCase()}` }, heir.own)).toMatchObject({
    name: 'נשארים',
    role: 'member',
  });

  await switchTo(owner.session);
  const { finishSession } = await deleteMyAccount(owner.id, () => true);
  await finishSession();
  expect(await readToken()).toBe(null);
  await switchTo(heir.session);
  expect(await getMyGroups()).toMatchObject([{ role: 'owner', memberCount: 1 }]);
});

test('forgets the e-mail code of a deleted account', async () => {
  const email = 'tova@people.example';
  const { id } = await signInAs(email);
  await requestEmailCode({ email });
  await (await deleteMyAccount(id, () => true)).finishSession();
  // While a code is stored, another one within a minute is refused.
  expect(await requestEmailCode({ email })).toMatchObject({ expiresInSeconds: 600 });
});

test('returns the members, the league and the goal of a group', async () => {
  await signInAs('noa@ovra.example');
  const [group] = await getMyGroups();
  expect(group).toMatchObject({ id: 'family', role: 'owner' });
  const dana = (await getGroupMembers('family')).find(({ userId }) => userId === 'friend-dana');
  expect(dana?.sharing?.summary.stepsToday).toBeGreaterThan(1000);
  expect(dana?.mealPhotos?.photos).not.toEqual([]);
  expect((await getMemberDisplayProfile('family', 'friend-dana')).displayName).toBe('דנה');

  const { rows, ...week } = await getGroupLeaderboard('family');
  expect(week).toEqual({ weekStart: '2026-03-01', weekEnd: '2026-03-07', status: 'provisional' });
  expect(rows[0]).toMatchObject({ rank: 1, eligible: true });
  expect(rows.at(-1)).toMatchObject({ rank: null, eligible: false });
  const goal = await getGroupGoal('family');
  expect(goal.achieved).toBeGreaterThan(0);
  const nothingYet = { achieved: 0, weekStart: '2026-03-08', weekEnd: '2026-03-14' };
  const nextWeek = { from: nothingYet.weekStart, to: nothingYet.weekEnd };
  expect(await getGroupGoal('family', nextWeek)).toMatchObject(nothingYet);
});

test('shares numbers, photos, name and picture with a group', async () => {
  const { own } = await signInAs('sharer@people.example');
  const { id: groupId } = await createGroup({ name: 'משתפים' }, own);
  const visibility = { smoking: false, meals: true, steps: true, labs: false, screenTime: false };
  const summary = {
    smokingToday: 3,
    mealsToday: 2,
    mealCaloriesToday: 900,
    mealCaloriesCompleteToday: true,
    stepsToday: 7000,
    labsCount: 1,
    screenTimeMinutesToday: 90,
  };
  await updateGroupSharing(groupId, { visibility, summary }, own);
  expect((await getOwnGroupSharing(groupId)).sharing).toEqual({ visibility });
  await updateGroupSharingSummary(groupId, { ...summary, stepsToday: 8000 }, own);

  expect(await getMealPhotoVisibility()).toBe(false);
  expect(await setMealPhotoVisibility(true, own)).toBe(true);
  const consentVersion = (await getGroupMembers(groupId))[0]?.mealPhotos?.consentVersion ?? '';
  const photos = [{ mealId: 'm1', thumbnailJpegBase64: photoText('salad') }];
  const upload = { date: today, consentVersion, photos };
  await updateGroupMealPhotos(groupId, upload, own);

  expect(await getPublicDisplayProfileVisibility()).toBe(false);
  const avatar = photoText('sea');
  const picture = { avatarJpegBase64: avatar, avatarThumbJpegBase64: avatar };
  await savePublicDisplayProfile({ displayName: 'שוש', ...picture }, own);
  expect(await savePublicDisplayProfile({ displayName: 'שושנה' }, own)).toEqual({
    displayName: 'שושנה',
    visibleToGroups: false,
    hasAvatar: true,
  });
  expect(await setPublicDisplayProfileVisibility(true, own)).toBe(true);

  expect(await getGroupMembers(groupId)).toMatchObject([
    {
      displayName: 'שושנה',
      avatarUrl: `data:image/jpeg;base64,${avatar}`,
      sharing: { summary: { stepsToday: 8000, smokingToday: null } },
      mealPhotos: { visible: true, date: today, photos: [{ mealId: 'm1' }] },
    },
  ]);
});

describe('food, estimates, labs, progress and updates', () => {
  let ownerId = '';
  let own = { expectedOwnerId: '' };
  beforeEach(async () => {
    ({ id: ownerId, own } = await signInAs('eater@people.example'));
  });

  test('finds foods by name and barcode, and lists popular ones', async () => {
    const { products, total } = await searchFoodProducts('גבינה');
    expect(products[0]?.name).toMatch(/^גבינה/);
    expect(total).toBe(products.length);
    expect((await searchFoodProducts('גבינה', {}, 2)).products).toEqual([]);
    expect((await getPopularFoodProducts()).products).toHaveLength(24);
    const packet = await getFoodProductByBarcode('7290000 100036');
    expect(packet.product?.name).toContain('יוגורט');
    expect((await getFoodProductByBarcode('7290000999999')).product).toBe(null);
  });

  test('estimates meals by photo and by name', async () => {
    const ai = createAiProvider('auto', undefined, { ownerId, isCurrent: () => true });
    await setAiConsent(true);
    const imageRef = `data:image/jpeg;base64,${photoText('salad')}`;
    expect((await ai.estimateMeal({ ownerId, imageRef, locale: 'he' })).items).toHaveLength(1);
    for (const [query, count] of [
      ['פיצה עם זיתים', 2],
      ['מלפפון', 1],
    ] as const) {
      const { items } = await ai.estimateFoodByName({ ownerId, query, locale: 'he' });
      expect(items).toHaveLength(count);
    }
    const stone = ai.estimateFoodByName({ ownerId, query: 'אבן חצץ', locale: 'he' });
    await expect(stone).rejects.toMatchObject({ reasonKey: 'ai.error.noFood' });
  });

  test('summarises a day and explains a goal, and refuses a forbidden field', async () => {
    const ai = createAiProvider('auto', undefined, { ownerId, isCurrent: () => true });
    await setAiConsent(true);
    const day = { ownerId, coverage: { daysWithData: 3, daysInPeriod: 7 } };
    const { insights } = await ai.summarizeDay({ ...day, computed: { steps: 4000 } });
    expect(insights[0]).toContain('3 מתוך 7');
    await expect(
      ai.summarizeDay({ ...day, computed: { steps: 4000, weightKg: 80 } }),
    ).rejects.toMatchObject({ reasonKey: 'ai.error.forbiddenField' });
    const goal = {
      domain: 'steps',
      status: 'active',
      rangeLow: null,
      rangeHigh: null,
      unit: 'צעדים',
    };
    const explanation = await ai.explainGoal({ ...goal, value: 8000, sourceTitles: ['המחקר'] });
    expect(explanation).toMatchObject({ quotedNumbers: [8000] });
  });

  test('reads a laboratory report', async () => {
    expect(await getLabAiStatus()).toEqual({ available: true, provider: 'gemini' });
    const document = { documentRef: 'data:application/pdf;base64,AAAA', locale: 'he' };
    const { sampledAt, results } = await postLabExtraction(document, { expectedOwnerId: ownerId });
    expect(sampledAt).toBe('2026-02-23');
    expect(results).not.toEqual([]);
  });

  test('does not replace a measured day by a less complete one', async () => {
    const day = {
      date: today,
      timezone: 'Asia/Jerusalem',
      steps: 8000,
      activeMinutes: null,
      workoutsCompleted: 1,
      score: 80,
      state: 'scored',
      streakDay: true,
      engineVersion: '1',
      deviceUpdatedAt: now.toISOString(),
    } as const;
    const empty = { ...day, steps: null, workoutsCompleted: null, score: null, state: 'pending' };
    expect(await postProgress([day], own)).toMatchObject({ received: 1, written: 1 });
    expect(await postProgress([{ ...empty, state: 'pending' }], own)).toMatchObject({ skipped: 1 });
    expect(await postProgress([{ ...day, steps: 9000 }], own)).toMatchObject({ written: 1 });

    // A second phone of the same account, which measured less.
    await signInAs('eater@people.example');
    const carriedLess = { ...day, steps: 300, workoutsCompleted: null, score: 2 };
    expect(await postProgress([carriedLess], own)).toMatchObject({ skipped: 1 });
    expect(await postProgress([{ ...day, steps: 9500 }], own)).toMatchObject({ written: 1 });
    const tomorrow = { ...day, date: '2026-03-05' };
    expect(await postProgress([tomorrow], own)).toMatchObject({ skipped: 1 });

    const { days, summary } = await getMyProgress({ from: '2026-03-01' });
    expect(days).toMatchObject([{ date: today, steps: 9500 }]);
    expect(summary).toMatchObject({ averageScore: 80, streak: 1 });
  });

  test('offers no newer release', async () => {
    expect(await getAppUpdateStatus()).toEqual({ latestAndroid: null });
  });
});
