import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setMealPhotoVisibility, updateGroupSharing } from '@/api/sharing';
import { NOTHING_SHARED } from '@/api/sharing-schemas';
import { pictures } from '@/platform/pictures';
import { DEFAULT_TIMEZONE, dateKeyOf } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { callAs } from '@/testing/account';
import type { TestStore } from '@/testing/stores';
import { startGroupSharing } from './group-sharing';
import { createGroupMealPhotoPublisher } from './meal-photos';

const own = { expectedOwnerId: 'dana' };
const summary = {
  smokingToday: null,
  mealsToday: null,
  stepsToday: null,
  labsCount: null,
  screenTimeMinutesToday: null,
};
const visibility = { ...NOTHING_SHARED, meals: true, labs: true };
const date = dateKeyOf(new Date());
const lunch = {
  id: 'lunch',
  ownerId: 'dana',
  date,
  status: 'confirmed' as const,
  photoUri: 'file:///lunch.jpg',
  revision: 1,
};

let store: TestStore;
let sent: string[];
/** What Dana does while the answer about her groups is on its way, or her photo is made small. */
let meanwhile: { answering?: () => Promise<unknown>; drawing?: () => Promise<unknown> };

beforeEach(async () => {
  vi.useFakeTimers();
  await callAs('dana');
  store = new MemoryStore({ read: () => null, write: () => {}, remove: () => {} });
  sent = [];
  meanwhile = {};
  await store.upsert('lab_result', { id: 'iron', ownerId: 'dana', reviewStatus: 'confirmed' });
  await store.upsert('meal', { ...lunch, shareMode: 'photo' });
  vi.spyOn(pictures, 'smallJpeg').mockImplementation(async () => {
    await meanwhile.drawing?.();
    return 'lunch';
  });
  vi.stubGlobal('fetch', async (address: string, { method, body }: RequestInit) => {
    const path = address.split('/v1')[1] ?? '';
    if (method !== 'GET') sent.push(`${path} ${body}`);
    if (path.endsWith('/members')) {
      const mealPhotos = { visible: true, consentVersion: '1', date, photos: [] };
      const member = { userId: 'dana', sharing: { visibility, summary }, mealPhotos };
      await meanwhile.answering?.();
      return Response.json({ members: [member] });
    }
    if (path === '/me/groups') return Response.json({ groups: [{ id: 'family' }] });
    if (path.endsWith('/meal-photos')) return Response.json({ count: 1 });
    return Response.json({ visibility, summary, allowed: false });
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function share(ms = 5000) {
  const sharing = startGroupSharing({
    store,
    ownerId: 'dana',
    timeZone: DEFAULT_TIMEZONE,
    publishPhotos: createGroupMealPhotoPublisher(),
    onUpdated: () => undefined,
  });
  await vi.advanceTimersByTimeAsync(ms);
  sharing.stop();
}
const wentOut = (what: string) => sent.some((call) => call.includes(what));

test('a group is told what it may see', async () => {
  await share();
  expect(wentOut('"labsCount":1')).toBe(true);
  expect(wentOut('"thumbnailJpegBase64":"lunch"')).toBe(true);
});

test('what was hidden while the group was asked about does not go out by the older answer', async () => {
  meanwhile.answering = () =>
    updateGroupSharing('family', { visibility: NOTHING_SHARED, summary }, own);
  await share();
  expect(wentOut('"labsCount":1')).toBe(false);
  expect(wentOut('"thumbnailJpegBase64"')).toBe(false);
});

test.each([
  { what: 'photos are hidden from all groups', hide: () => setMealPhotoVisibility(false, own) },
  {
    what: 'this photo is made private',
    hide: () => store.upsert('meal', { ...lunch, shareMode: 'private', revision: 2 }),
  },
])('a photo stays here when $what before it is sent', async ({ hide }) => {
  meanwhile.drawing = hide;
  await share();
  expect(wentOut('"thumbnailJpegBase64"')).toBe(false);
});

test('a photo that waited for a choice about something else follows with the next sync', async () => {
  meanwhile.drawing = () => updateGroupSharing('work', { visibility, summary }, own);
  await share(90_000);
  expect(wentOut('"thumbnailJpegBase64"')).toBe(true);
});
