import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setMealPhotoVisibility, updateGroupSharing } from '@/api/sharing';
import { NOTHING_SHARED } from '@/api/sharing-schemas';
import { pictures } from '@/platform/pictures';
import { DEFAULT_TIMEZONE, dateKeyOf } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { callAs } from '@/testing/account';
import type { TestStore } from '@/testing/stores';
import { startGroupSharingSync } from './group-sharing-sync';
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
/** What the owner does while the members are requested, or while a thumbnail is made. */
let meanwhile: { requesting?: () => Promise<unknown>; resizing?: () => Promise<unknown> };

beforeEach(async () => {
  vi.useFakeTimers();
  await callAs('dana');
  store = new MemoryStore({ read: () => null, write: () => {}, remove: () => {} });
  sent = [];
  meanwhile = {};
  await store.upsert('lab_result', { id: 'iron', ownerId: 'dana', reviewStatus: 'confirmed' });
  await store.upsert('meal', { ...lunch, shareMode: 'photo' });
  vi.spyOn(pictures, 'smallJpeg').mockImplementation(async () => {
    await meanwhile.resizing?.();
    return 'lunch';
  });
  vi.stubGlobal('fetch', async (address: string, { method, body }: RequestInit) => {
    const path = address.split('/v1')[1] ?? '';
    if (method !== 'GET') sent.push(`${path} ${body}`);
    if (path.endsWith('/members')) {
      const mealPhotos = { visible: true, consentVersion: '1', date, photos: [] };
      const member = { userId: 'dana', sharing: { visibility, summary }, mealPhotos };
      await meanwhile.requesting?.();
      return Response.json({ members: [member] });
    }
    if (path === '/me/groups') return Response.json({ groups: [{ id: 'family' }] });
    if (path.endsWith('/meal-photos')) return Response.json({ count: 1 });
    return Response.json({ visibility, summary, allowed: false });
  });
});
afterEach(() => vi.unstubAllGlobals());

async function sync(ms = 5000) {
  const sharing = startGroupSharingSync({
    store,
    ownerId: 'dana',
    timeZone: DEFAULT_TIMEZONE,
    syncMealPhotos: createGroupMealPhotoPublisher(),
    onUpdated: () => undefined,
  });
  await vi.advanceTimersByTimeAsync(ms);
  sharing.stop();
}
const wasSent = (text: string) => sent.some((call) => call.includes(text));

test('sends the shared numbers and photos to a group', async () => {
  await sync();
  expect(wasSent('"labsCount":1')).toBe(true);
  expect(wasSent('"thumbnailJpegBase64":"lunch"')).toBe(true);
});

test('does not send what was hidden while the members were requested', async () => {
  meanwhile.requesting = () =>
    updateGroupSharing('family', { visibility: NOTHING_SHARED, summary }, own);
  await sync();
  expect(wasSent('"labsCount":1')).toBe(false);
  expect(wasSent('"thumbnailJpegBase64"')).toBe(false);
});

test.each([
  { what: 'photos are hidden from all groups', hide: () => setMealPhotoVisibility(false, own) },
  {
    what: 'this photo is made private',
    hide: () => store.upsert('meal', { ...lunch, shareMode: 'private', revision: 2 }),
  },
])('does not send a photo when $what before the upload', async ({ hide }) => {
  meanwhile.resizing = hide;
  await sync();
  expect(wasSent('"thumbnailJpegBase64"')).toBe(false);
});

test('sends a photo with the next sync when another switch was changed before the upload', async () => {
  meanwhile.resizing = () => updateGroupSharing('work', { visibility, summary }, own);
  await sync(90_000);
  expect(wasSent('"thumbnailJpegBase64"')).toBe(true);
});
