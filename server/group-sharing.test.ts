import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createGroup, createInvite, getGroupMembers, joinGroup } from '@/api/groups';
import { setMealPhotoVisibility, updateGroupSharing } from '@/api/sharing';
import type { SharingVisibility } from '@/api/sharing-schemas';
import { startGroupSharingSync } from '@/groups/sharing/group-sharing-sync';
import { createGroupMealPhotoPublisher } from '@/groups/sharing/meal-photos';
import { groupSharingSummary } from '@/groups/sharing/sharing-summary';
import { deleteCigarette, logCigarette } from '@/smoking/cigarette-log';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { stores, type TestStore } from '@/testing/stores';
import { photoText } from './fixtures/photos';
import { continueAs, now, runServer, signInAs, today } from './testing';

vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));
vi.mock('@/platform/pictures', () => ({
  pictures: {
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
let sharing: ReturnType<typeof startGroupSharingSync>;
let onUpdated: () => void;

/** Dana comes to the front; what is to be told has been told when this resolves. */
async function danaComes() {
  await continueAs(dana.session);
  const syncMealPhotos = createGroupMealPhotoPublisher();
  onUpdated = vi.fn();
  sharing = startGroupSharingSync({ store, ownerId: dana.id, timeZone, syncMealPhotos, onUpdated });
  await pass(2000);
}

async function pass(ms: number) {
  const ended = sharing.requestSync();
  await vi.advanceTimersByTimeAsync(ms);
  await ended;
}

async function danaShows(visibility: SharingVisibility) {
  const summary = await groupSharingSummary(store, dana.id, today, timeZone, visibility);
  await updateGroupSharing(groupId, { visibility, summary }, dana.own);
}

/** What Omer's phone gets to see of Dana. */
async function seenByOmer() {
  await continueAs(omer.session);
  const members = await getGroupMembers(groupId);
  await continueAs(dana.session);
  const seen = members.find(({ userId }) => userId === dana.id);
  return {
    ...seen?.sharing?.summary,
    photos: seen?.mealPhotos?.photos.map(({ mealId }) => mealId),
  };
}

const smokedBy = async (id: string) =>
  new Map(
    (await getGroupMembers(id)).map(({ userId, sharing }) => [
      userId,
      sharing?.summary.smokingToday,
    ]),
  );

const smoke = () => logCigarette(store, { ownerId: dana.id, timezone: timeZone });
const meal = (id: string, photoUri: string, shareMode = 'photo') =>
  store.upsert('meal', {
    ...{ id, photoUri, ownerId: dana.id, date: today, at: `${today}T0${id}:00:00.000Z` },
    ...{ status: 'confirmed', revision: 1, shareMode: shareMode as 'photo' },
  });

let people = 0;
beforeEach(async () => {
  vi.useFakeTimers({ now, toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval'] });
  people += 1;
  store = (await stores[0]?.emptyStore()) as TestStore;
  omer = await signInAs(`omer${people}@people.example`);
  dana = await signInAs(`dana${people}@people.example`);
  groupId = (await createGroup({ name: 'יחד' }, dana.own)).id;
  const { code } = await createInvite(groupId, dana.own);
  await continueAs(omer.session);
  await joinGroup({ code }, omer.own);
  await continueAs(dana.session);
});
afterEach(() => {
  sharing.stop();
  vi.useRealTimers();
});

/** Does something while the next such call is on its way; an answer given here is the server's. */
function during(path: string, work: () => Promise<unknown>) {
  const send = globalThis.fetch;
  const spy = vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    if (!String(address).endsWith(path)) return send(address, init);
    spy.mockRestore();
    const answer = await work();
    return answer instanceof Response ? answer : send(address, init);
  });
}

test('a friend sees what is shared, and nothing of the rest', async () => {
  await smoke();
  await meal('1', 'file:///salad.jpg');
  await danaShows({ ...everything, meals: false });
  await smoke();
  await danaComes();
  expect(await seenByOmer()).toMatchObject({ smokingToday: 2, mealsToday: null, photos: [] });
  expect(onUpdated).toHaveBeenCalledOnce();
});

test.each(['/sharing/summary', '/sharing/meal-photos'])(
  'what is switched off is hidden at once, also while %s is on its way',
  async (path) => {
    await setMealPhotoVisibility(true, dana.own);
    await smoke();
    await meal('1', 'file:///salad.jpg');
    await danaShows(everything);
    await danaComes();
    expect(await seenByOmer()).toMatchObject({ smokingToday: 1, mealsToday: 1, photos: ['1'] });

    await smoke();
    await meal('2', 'file:///soup.jpg');
    during(path, () => danaShows({ ...everything, smoking: false, meals: false }));
    await pass(15_000);
    const hidden = { smokingToday: null, mealsToday: null, photos: [] };
    expect(await seenByOmer()).toMatchObject(hidden);
  },
);

test('a photo made private disappears, also beside one that cannot be read', async () => {
  await setMealPhotoVisibility(true, dana.own);
  await danaShows(everything);
  await meal('1', 'file:///salad.jpg');
  await meal('2', 'file:///torn.jpg');
  await meal('3', 'file:///soup.jpg');
  await danaComes();
  expect((await seenByOmer()).photos).toEqual(['1', '3']);
  await meal('3', 'file:///soup.jpg', 'private');
  await pass(15_000);
  expect((await seenByOmer()).photos).toEqual(['1']);
});

test('a second phone takes nothing away, and what is taken back is gone at once', async () => {
  await setMealPhotoVisibility(true, dana.own);
  await danaShows(everything);
  await smoke();
  const { id } = await smoke();
  await meal('1', 'file:///salad.jpg');
  await danaComes();
  const seen = { smokingToday: 2, mealsToday: 1, photos: ['1'] };
  expect(await seenByOmer()).toMatchObject(seen);
  sharing.stop();

  const carried = store;
  store = (await stores[0]?.emptyStore()) as TestStore;
  await danaComes();
  expect(await seenByOmer()).toMatchObject(seen);
  await smoke();
  await meal('2', 'file:///soup.jpg');
  await pass(15_000);
  expect(await seenByOmer()).toMatchObject({ ...seen, photos: ['1', '2'] });
  sharing.stop();

  store = carried;
  await deleteCigarette(store, dana.id, id);
  await meal('1', 'file:///salad.jpg', 'private');
  await danaComes();
  expect(await seenByOmer()).toMatchObject({ smokingToday: 1, photos: ['2'] });
});

test('whoever keeps their nutrition numbers to themselves shows no calories', async () => {
  await meal('1', 'file:///salad.jpg');
  await store.upsert('meal_item', { id: 'salad', mealId: '1', kcal: 731 });
  await danaShows(everything);
  expect(await seenByOmer()).toMatchObject({ mealsToday: 1, mealCaloriesToday: 731 });
  await store.upsert('share_grant', {
    ...{ id: 'numbers', ownerId: dana.id, groupId: '', updatedAt: '' },
    ...{ scope: 'nutritionNumbers', allowed: 0 },
  });
  await danaComes();
  expect(await seenByOmer()).toMatchObject({ mealsToday: 1, mealCaloriesToday: null });
});

test('the server is asked only when there is something new', async () => {
  await danaShows(everything);
  await danaComes();
  const calls = vi.spyOn(globalThis, 'fetch');
  await pass(15_000);
  expect(calls).not.toHaveBeenCalled();
  await smoke();
  await pass(2000);
  expect(calls).toHaveBeenCalledTimes(2);
  calls.mockRestore();
  expect(await seenByOmer()).toMatchObject({ smokingToday: 1 });
});

test.each([
  { what: 'a failure', answer: new Response(null, { status: 503 }) },
  { what: 'nonsense', answer: Response.json({ members: 'everybody' }) },
])('$what about one group keeps nothing from the others', async ({ answer }) => {
  const other = await createGroup({ name: 'אחרים' }, dana.own);
  await danaShows(everything);
  const first = groupId;
  groupId = other.id;
  await danaShows(everything);
  await smoke();
  during(`/${first}/members`, async () => answer);
  await danaComes();
  const seenIn = async (id: string) => (await smokedBy(id)).get(dana.id);
  expect([await seenIn(first), await seenIn(other.id)]).toEqual([0, 1]);
  await pass(30_000);
  expect(await seenIn(first)).toBe(1);
});

test('what was meant for one account never lands on another', async () => {
  await danaShows(everything);
  await smoke();
  during('/members', () => continueAs(omer.session));
  await danaComes();
  const smoked = await smokedBy(groupId);
  expect([smoked.get(dana.id), smoked.get(omer.id)]).toEqual([0, undefined]);
});
