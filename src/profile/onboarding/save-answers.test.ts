import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { getProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { callAs } from '@/testing/account';
import { testApp } from '@/testing/app';
import { initialAnswers, type OnboardingAnswers } from './answers';
import { saveAnswers } from './save-answers';

const send = vi.fn();
beforeEach(async () => {
  await callAs('owner-1');
  send.mockImplementation(async () =>
    Response.json({ visibleToGroups: true, displayName: 'דנה', hasAvatar: false }),
  );
  vi.stubGlobal('fetch', send);
});
afterEach(() => vi.unstubAllGlobals());

const failure = new Error('refused');

async function start() {
  const store = new MemoryStore();
  await store.init();
  const app = testApp({
    store,
    today: '2026-03-01',
    updateSettings: vi.fn(async () => undefined),
    reloadProfile: vi.fn(async () => undefined),
  });
  const answers: OnboardingAnswers = {
    ...initialAnswers(null, app.settings, 'owner-1'),
    displayName: ' דנה ',
    shareName: true,
  };
  return { app, store, answers };
}

async function written(store: Store) {
  const grants = await store.all('share_grant', { orderBy: { column: 'scope' } });
  return {
    profile: (await getProfile(store, 'owner-1'))?.displayName ?? null,
    grants: grants.map(({ scope, allowed }) => `${scope} ${allowed}`),
    published: send.mock.calls.length,
  };
}

const nothing = { profile: null, grants: [], published: 0 };
const grants = ['nameAndPhoto 1', 'workouts 0'];
const all = { profile: 'דנה', grants, published: 1 };

type Parts = Awaited<ReturnType<typeof start>>;

test.each([
  {
    when: 'nothing',
    fail: () => undefined,
    result: { saved: true, error: null },
    stored: all,
  },
  {
    when: 'the appearance',
    fail: ({ app }: Parts) => vi.mocked(app.updateSettings).mockRejectedValue(failure),
    result: { saved: false, error: 'appearance' },
    stored: nothing,
  },
  {
    when: 'the profile',
    fail: ({ store }: Parts) => vi.spyOn(store, 'change').mockRejectedValue(failure),
    result: { saved: false, error: 'profile' },
    stored: nothing,
  },
  {
    when: 'what is shared',
    fail: ({ store }: Parts) => vi.spyOn(store, 'upsertMany').mockRejectedValue(failure),
    result: { saved: false, error: 'profile' },
    stored: { ...nothing, profile: 'דנה' },
  },
  {
    when: 'the server',
    fail: () => send.mockRejectedValue(new TypeError('Failed to fetch')),
    result: { saved: true, error: 'sharing' },
    stored: all,
  },
  {
    when: 'reading the profile again',
    fail: ({ app }: Parts) => vi.mocked(app.reloadProfile).mockRejectedValue(failure),
    result: { saved: false, error: 'profile' },
    stored: all,
  },
])('returns $result when $when fails', async ({ fail, result, stored }) => {
  const parts = await start();
  fail(parts);

  expect(await saveAnswers(parts.app, parts.answers, false)).toEqual(result);

  expect(await written(parts.store)).toEqual(stored);
});

test('saves the answers in the profile, with a date for entered measurements only', async () => {
  const { app, store, answers } = await start();
  const details = { ...answers.details, heightCm: '170', physiologicalSex: 'female' as const };

  const kept = { flags: ['nonSmoker'], equipment: [], shareName: false };
  await saveAnswers(app, { ...answers, ...kept, details }, false);

  expect(await getProfile(store, 'owner-1')).toMatchObject({
    heightCm: 170,
    heightMeasuredAt: '2026-03-01',
    weightKg: null,
    weightMeasuredAt: null,
    physiologicalSex: 'female',
    flags: ['nonSmoker'],
    goal: 'habits',
    equipment: [],
  });
  expect(app.updateSettings).toHaveBeenCalledWith({
    studioAppearanceByOwner: { 'owner-1': 'auto' },
  });
  expect(send).not.toHaveBeenCalled();
});

test('sends the choice to hide the name when its visibility is unknown', async () => {
  const { app, answers } = await start();
  await saveAnswers(app, { ...answers, shareName: false }, null);
  expect(JSON.parse(send.mock.lastCall?.[1].body)).toEqual({ visibleToGroups: false });
});
