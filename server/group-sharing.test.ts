/*
 * Tests what reaches a friend when Dana's records change: from her local store through the group
 * sharing sync to the server, and back as Omer reads it. Before each test both sign in and share a
 * new group, with Dana as the active session. A test usually sets what is shared, changes records,
 * calls openAsDana for the first sync and advance for later ones. The session is shared state, so
 * helpers that switch to Omer must switch back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createGroup, createInvite, getGroupMembers, joinGroup } from '@/api/groups';
import { setMealPhotoVisibility, updateGroupSharing } from '@/api/sharing';
import type { SharingVisibility } from '@/api/sharing-schemas';
import type { GroupSharingSync } from '@/groups/sharing/group-sharing-sync';
import { groupSharingSummary } from '@/groups/sharing/sharing-summary';
import { createGroupSharingSync } from '@/groups/sharing/use-group-sharing';
import { logCigarette } from '@/smoking/cigarette-log';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { stores, type TestStore } from '@/testing/stores';
import { photoText } from './fixtures/photos';
import { now, runServer, signInAs, switchTo, today } from './testing';

vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));
vi.mock('@/platform/pictures', () => ({
  pictures: {
    // An address with "torn" stands for a picture that can't be read; any other gives the same
    // small photo.
    smallJpeg: async (address: string) => {
      if (address.includes('torn')) throw new Error('unreadable');
      return photoText('salad');
    },
  },
}));

runServer();

type Person = Awaited<ReturnType<typeof signInAs>>;
const everything = { smoking: true, meals: true, steps: true, labs: true, screenTime: false };
const timeZone = DEFAULT_TIMEZONE;

let store: TestStore;
let dana: Person;
let omer: Person;
let groupId: string;
let sharing: GroupSharingSync;
let onUpdated: () => void;

/** Opens the application as Dana, and waits until its first sync has ended. */
async function openAsDana() {
  await switchTo(dana.session);
  const { signal } = new AbortController();
  const scope = { store, sharingOwnerId: dana.id, timeZone, signal };
  onUpdated = vi.fn();
  // `onUpdated` is handed over here, so it has to be replaced before the sync is created.
  sharing = createGroupSharingSync(() => scope, onUpdated);
  sharing.setSession(dana.id, true);
  await advance(2000);
}

async function advance(ms: number) {
  // The sync is started, the clock moved, and only then is the end awaited. Awaiting first could
  // hang, since a timeout inside the sync does not fire until the fake clock moves.
  const ended = sharing.requestSync();
  await vi.advanceTimersByTimeAsync(ms);
  await ended;
}

/**
 * Saves settings and a matching summary directly, without the sync. It writes to the current
 * `groupId`, which a test may change to reach another group.
 */
async function shareAsDana(visibility: SharingVisibility) {
  const summary = await groupSharingSummary(store, dana.id, today, timeZone, visibility);
  await updateGroupSharing(groupId, { visibility, summary }, dana.own);
}

/** Dana's data as returned to Omer. */
async function seenByOmer() {
  await switchTo(omer.session);
  const members = await getGroupMembers(groupId);
  await switchTo(dana.session);
  const seen = members.find(({ userId }) => userId === dana.id);
  return {
    ...seen?.sharing?.summary,
    photos: seen?.mealPhotos?.photos.map(({ mealId }) => mealId),
  };
}

/**
 * Reads as whoever is signed in. Members who share nothing get undefined, unlike null for a hidden
 * number or 0 for none.
 */
const smokedBy = async (id: string) =>
  new Map(
    (await getGroupMembers(id)).map(({ userId, sharing }) => [
      userId,
      sharing?.summary.smokingToday,
    ]),
  );

const smoke = () => logCigarette(store, { ownerId: dana.id, timezone: timeZone });
/**
 * The id is also the hour of the meal, "1" being 01:00, so it must be a single digit.
 */
const meal = (id: string, photoUri: string, shareMode = 'photo') =>
  store.upsert('meal', {
    ...{ id, photoUri, ownerId: dana.id, date: today, at: `${today}T0${id}:00:00.000Z` },
    ...{ status: 'confirmed', revision: 1, shareMode: shareMode as 'photo' },
  });

/**
 * Numbers the email addresses, so that each test gets new accounts instead of those of an earlier
 * one.
 */
let people = 0;
beforeEach(async () => {
  // Only these are faked; other ways of scheduling stay real, so asynchronous work can go on while
  // the clock stands still.
  vi.useFakeTimers({ now, toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval'] });
  people += 1;
  store = (await stores[0]?.emptyStore()) as TestStore;
  omer = await signInAs(`omer${people}@people.example`);
  dana = await signInAs(`dana${people}@people.example`);
  groupId = (await createGroup({ name: 'יחד' }, dana.own)).id;
  const { code } = await createInvite(groupId, dana.own);
  await switchTo(omer.session);
  await joinGroup({ code }, omer.own);
  await switchTo(dana.session);
});
afterEach(() => {
  sharing.stop();
});

/**
 * Runs `work` during the next call of this path. A response that it returns replaces the server's.
 */
function during(path: string, work: () => Promise<unknown>) {
  // Kept before the spy takes its place, or else calls passed on would end up in the spy again.
  const send = globalThis.fetch;
  const spy = vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    if (!String(address).endsWith(path)) return send(address, init);
    // Comes before `work`, which may call the same path itself and must then reach the server. It
    // also limits the effect to one call.
    spy.mockRestore();
    const answer = await work();
    // The held call goes out after `work` has ended, so it carries what was prepared before the
    // change.
    return answer instanceof Response ? answer : send(address, init);
  });
}

test('shows a friend only what is shared', async () => {
  await smoke();
  await meal('1', 'file:///salad.jpg');
  await shareAsDana({ ...everything, meals: false });
  await smoke();
  await openAsDana();
  // The second cigarette was logged after sharing, so a 2 proves that the sync sent it. Hidden
  // meals are null rather than 0, which would say that she ate nothing.
  expect(await seenByOmer()).toMatchObject({ smokingToday: 2, mealsToday: null, photos: [] });
  expect(onUpdated).toHaveBeenCalledOnce();
});

test.each(['/sharing/summary', '/sharing/meal-photos'])(
  'hides what was switched off during a call of %s',
  async (path) => {
    await setMealPhotoVisibility(true, dana.own);
    await smoke();
    await meal('1', 'file:///salad.jpg');
    await shareAsDana(everything);
    await openAsDana();
    expect(await seenByOmer()).toMatchObject({ smokingToday: 1, mealsToday: 1, photos: ['1'] });

    await smoke();
    await meal('2', 'file:///soup.jpg');
    // Dana switches both off while the sync's call is held back. That call then arrives last, with
    // numbers or photos chosen under the old settings, and must not bring them back.
    during(path, () => shareAsDana({ ...everything, smoking: false, meals: false }));
    await advance(15_000);
    const hidden = { smokingToday: null, mealsToday: null, photos: [] };
    expect(await seenByOmer()).toMatchObject(hidden);
  },
);

test('removes a photo that became private, also beside an unreadable one', async () => {
  await setMealPhotoVisibility(true, dana.own);
  await shareAsDana(everything);
  await meal('1', 'file:///salad.jpg');
  await meal('2', 'file:///torn.jpg');
  await meal('3', 'file:///soup.jpg');
  await openAsDana();
  // The unreadable second photo is left out without stopping the third.
  expect((await seenByOmer()).photos).toEqual(['1', '3']);
  await meal('3', 'file:///soup.jpg', 'private');
  await advance(15_000);
  // The new share mode alone must remove photo 3, with the group's settings unchanged.
  expect((await seenByOmer()).photos).toEqual(['1']);
});

test('shows nothing of a record that was deleted', async () => {
  await setMealPhotoVisibility(true, dana.own);
  await shareAsDana(everything);
  await smoke();
  await meal('1', 'file:///salad.jpg');
  await store.upsert('lab_result', { id: 'iron', ownerId: dana.id, reviewStatus: 'confirmed' });
  await openAsDana();
  expect(await seenByOmer()).toMatchObject({ smokingToday: 1, labsCount: 1, photos: ['1'] });

  await store.purgeOwner(dana.id);
  await advance(15_000);
  // These are zeros and not null: everything is still shared, but there is nothing left to count.
  const nothing = { smokingToday: 0, mealsToday: 0, labsCount: 0, photos: [] };
  expect(await seenByOmer()).toMatchObject(nothing);
});

test('shows no calories when nutrition numbers are not shared', async () => {
  await meal('1', 'file:///salad.jpg');
  await store.upsert('meal_item', { id: 'salad', mealId: '1', kcal: 731 });
  await shareAsDana(everything);
  // Sent by shareAsDana before the grant below exists, so calories are there at first and the sync
  // has to take them away.
  expect(await seenByOmer()).toMatchObject({ mealsToday: 1, mealCaloriesToday: 731 });
  await store.upsert('share_grant', {
    ...{ id: 'numbers', ownerId: dana.id, groupId: '', updatedAt: '' },
    ...{ scope: 'nutritionNumbers', allowed: 0 },
  });
  await openAsDana();
  // The grant hides the calories only; the number of meals stays.
  expect(await seenByOmer()).toMatchObject({ mealsToday: 1, mealCaloriesToday: null });
});

test('uploads only what is new', async () => {
  await setMealPhotoVisibility(true, dana.own);
  await meal('1', 'file:///salad.jpg');
  await meal('2', 'file:///torn.jpg');
  await shareAsDana(everything);
  await openAsDana();
  // Spied on after the first sync, so that its uploads aren't counted.
  const calls = vi.spyOn(globalThis, 'fetch');
  await advance(15_000);
  // With nothing changed, the sync only fetches the members. The unreadable photo must not count
  // as new on every round.
  expect(calls.mock.calls.map(([address]) => String(address).split('/').at(-1))).toEqual([
    'members',
  ]);
  calls.mockRestore();
});

test.each([
  { what: 'a failure', answer: new Response(null, { status: 503 }) },
  { what: 'an invalid response', answer: Response.json({ members: 'everybody' }) },
])('updates the other groups after $what for one group', async ({ answer }) => {
  const other = await createGroup({ name: 'אחרים' }, dana.own);
  await shareAsDana(everything);
  const first = groupId;
  // Makes the next shareAsDana write to the second group. Both groups are shared before the
  // cigarette, so each starts at 0.
  groupId = other.id;
  await shareAsDana(everything);
  await smoke();
  // Spoils only one call for the first group; later ones reach the server.
  during(`/${first}/members`, async () => answer);
  await openAsDana();
  const seenIn = async (id: string) => (await smokedBy(id)).get(dana.id);
  // The first group keeps its old 0, while the second already has the new 1.
  expect([await seenIn(first), await seenIn(other.id)]).toEqual([0, 1]);
  // The next sync gets a proper answer and catches up on the first group.
  await advance(30_000);
  expect(await seenIn(first)).toBe(1);
});

test('sends nothing after a change of account', async () => {
  await shareAsDana(everything);
  await smoke();
  // Omer becomes the active session while Dana's sync waits for the members, so anything sent
  // after that would go out under his name.
  during('/members', () => switchTo(omer.session));
  await openAsDana();
  const smoked = await smokedBy(groupId);
  // Dana keeps the 0 from before the cigarette, and Omer, who never shared, still has no summary.
  expect([smoked.get(dana.id), smoked.get(omer.id)]).toEqual([0, undefined]);
});
