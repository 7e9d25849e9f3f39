// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { AccountUser } from '@/api/account-schemas';
import { SessionContext, type SessionContextValue } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { DatabaseInUseError } from '@/platform/database/types';
import { splash } from '@/platform/splash';
import { type AppContextValue, useApp } from '@/screen/use-app';
import { noteDeletion, unfinishedDeletions } from '@/settings/deletion/unfinished-deletions';
import { DEMO_OWNER_ID } from '@/store/demo';
import { setManualGoal } from '@/store/goals';
import { SETTINGS_KEY } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { saveProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { callAs } from '@/testing/account';
import { testSession } from '@/testing/app';
import { phone } from '@/testing/phone';
import { AppProvider } from './app-provider';

const { getStore, ...api } = vi.hoisted(() => ({
  getStore: vi.fn(),
  getMyGroups: vi.fn(),
  getGroupMembers: vi.fn(async () => []),
}));
const { getMyGroups } = api;
vi.mock('@/store/get-store', () => ({ getStore }));
vi.mock('@/api/groups', () => api);

const zone = 'Asia/Jerusalem';
let store: MemoryStore;

beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  getStore.mockReset().mockImplementation(async () => store);
  getMyGroups.mockReset().mockResolvedValue([]);
});
afterEach(() => vi.unstubAllEnvs());

const signedOut = { status: 'signedOut', user: null } as const;
const as = (id: string): Partial<SessionContextValue> => ({
  status: 'signedIn',
  user: { id, avatarUrl: null } as AccountUser,
});

function Frame({ onRender }: { onRender: (app: AppContextValue) => void }) {
  onRender(useApp());
  return null;
}

/** Renders AppProvider and collects the context value of every render. */
function open(first: Partial<SessionContextValue>) {
  const frames: AppContextValue[] = [];
  const tree = (session: Partial<SessionContextValue>) => (
    <SessionContext value={testSession(session)}>
      <AppProvider>
        <Frame onRender={(app) => frames.push(app)} />
      </AppProvider>
    </SessionContext>
  );
  const { rerender } = render(tree(first));
  const app = () => {
    const frame = frames.at(-1);
    if (!frame) throw new Error('Nothing was rendered yet');
    return frame;
  };
  return {
    frames,
    app,
    switchTo: (session: Partial<SessionContextValue>) => rerender(tree(session)),
    readyFor: (ownerId: string) =>
      waitFor(() => expect(app()).toMatchObject({ ready: true, session: { ownerId } })),
  };
}

const createProfile = (ownerId: string) =>
  saveProfile(store, { ownerId, displayName: ownerId }, zone);

/** Makes a MemoryStore count as one that keeps records. */
const persistent = { read: () => null, write: () => {}, remove: () => {} };

test('updates what groups see also while the set-up is open', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  store = new MemoryStore(persistent);
  await store.init();
  getMyGroups.mockResolvedValue([{ id: 'family' }]);
  const { app, readyFor } = open(as('dana'));
  await readyFor('dana');
  await act(() => vi.advanceTimersByTimeAsync(3000));
  expect(app().needsOnboarding).toBe(true);
  expect(api.getGroupMembers).toHaveBeenCalledOnce();
});

describe('switching accounts', () => {
  const targets: Record<string, number> = { dana: 5000, omer: 12_000 };

  beforeEach(async () => {
    for (const [ownerId, value] of Object.entries(targets)) {
      await createProfile(ownerId);
      await setManualGoal(store, { ownerId, domain: 'steps', value, unit: 'steps' });
    }
  });

  function expectOwnFrames(frames: AppContextValue[]) {
    for (const { session, ready, profile, stepsTarget } of frames) {
      expect(profile === null || profile.ownerId === session.ownerId).toBe(true);
      if (ready) expect(stepsTarget).toBe(targets[session.ownerId] ?? 8000);
    }
  }

  test('no render shows data of another account', async () => {
    const { frames, switchTo, readyFor } = open(as('dana'));
    await readyFor('dana');
    switchTo(as('omer'));
    await readyFor('omer');
    switchTo(signedOut);
    await readyFor(DEMO_OWNER_ID);
    switchTo(as('dana'));
    await readyFor('dana');
    expectOwnFrames(frames);
  });

  test('nor does one while the profile is reloaded and the goals are still loading', async () => {
    const { app, frames, switchTo, readyFor } = open(as('dana'));
    await readyFor('dana');
    const goals = Promise.withResolvers<void>();
    const all = store.all.bind(store);
    vi.spyOn(store, 'all').mockImplementation(async (table, options) => {
      if (table === 'goal_version') await goals.promise;
      return all(table, options);
    });
    switchTo(as('omer'));
    const get = vi.spyOn(store, 'get');
    const reloaded = app().reloadProfile();
    await waitFor(() => expect(get).toHaveBeenCalledWith('profile', 'omer'));
    await act(() => Promise.all(get.mock.results.map(({ value }) => value)));
    goals.resolve();
    await act(() => reloaded);
    await readyFor('omer');
    expectOwnFrames(frames);
  });

  test('is not ready when the profile fails to load, until a retry succeeds', async () => {
    const get = vi.spyOn(store, 'get').mockImplementation(async (table) => {
      if (table === 'profile') throw new Error('unreadable');
      return null;
    });
    const { app, readyFor } = open(as('dana'));
    await waitFor(() => expect(app().profileLoadFailed).toBe(true));
    expect(app().ready).toBe(false);
    act(() => app().refresh());
    expect(app().profileLoadFailed).toBe(false);
    await waitFor(() => expect(app().profileLoadFailed).toBe(true));

    get.mockRestore();
    act(() => app().refresh());
    await readyFor('dana');
    expect(app().profileLoadFailed).toBe(false);
  });

  test('keeps the newer profile when an older read ends last', async () => {
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    const older = Promise.withResolvers<void>();
    const get = store.get.bind(store);
    vi.spyOn(store, 'get').mockImplementationOnce(async (table, id) => {
      const known = await get(table, id);
      await older.promise;
      return known;
    });
    const reloaded = app().reloadProfile();
    await act(() => saveProfile(store, { ownerId: 'dana', displayName: 'דנה לוי' }, zone));
    await waitFor(() => expect(app().profile?.displayName).toBe('דנה לוי'));
    older.resolve();
    await act(() => reloaded);
    expect(app().profile?.displayName).toBe('דנה לוי');
  });

  test('loads the group again once the connection is back', async () => {
    getMyGroups.mockRejectedValueOnce(new Error('offline')).mockResolvedValue([{ id: 'family' }]);
    const { app, switchTo, readyFor } = open({ ...as('dana'), accountConfirmed: false });
    await readyFor('dana');
    await waitFor(() => expect(getMyGroups).toHaveBeenCalled());
    switchTo({ ...as('dana'), accountConfirmed: false, offline: true });
    getMyGroups.mockClear();
    switchTo(as('dana'));
    await waitFor(() => expect(app().session.groupId).toBe('family'));
  });

  test('finds the first group on return, after it was joined on another phone', async () => {
    getMyGroups.mockResolvedValue([]);
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    await waitFor(() => expect(getMyGroups).toHaveBeenCalled());
    getMyGroups.mockResolvedValue([{ id: 'family' }]);
    phone().application.leave();
    act(() => phone().application.open());
    await waitFor(() => expect(app().session.groupId).toBe('family'));
  });
});

test('shows that the account is being checked when that takes long', async () => {
  const uncover = vi.spyOn(splash, 'hide');
  open({ status: 'loading', user: null });
  expect(await screen.findByText(he.auth.checking)).toBeTruthy();
  await waitFor(() => expect(uncover).toHaveBeenCalled());
});

test('offers a retry, and no record, while the account id is unknown', async () => {
  const refresh = vi.fn(async () => undefined);
  const { frames, switchTo, readyFor } = open({ status: 'signedIn', user: null, refresh });
  fireEvent.click(await screen.findByRole('button', { name: he.common.retry }));
  expect(refresh).toHaveBeenCalledOnce();
  expect(frames).toEqual([]);

  await createProfile('dana');
  switchTo(as('dana'));
  await readyFor('dana');
});

test('discards the note of a lost deletion each time the server confirms the account', async () => {
  await callAs('dana');
  const { switchTo } = open(as('dana'));
  for (const _ of ['at the start', 'later']) {
    await noteDeletion(store, 'dana', 'asked');
    switchTo(as('dana'));
    await waitFor(async () => expect(await unfinishedDeletions(store)).toEqual([]));
  }
});

describe('the example record', () => {
  const ownersOf = async () => (await store.all('profile')).map(({ ownerId }) => ownerId);

  test('is created and shown while signed out', async () => {
    const { app, readyFor } = open(signedOut);
    await readyFor(DEMO_OWNER_ID);
    expect(app()).toMatchObject({
      needsOnboarding: false,
      session: { isDemo: true, groupId: 'demo-group' },
      stepsTarget: 8000,
      stepsTargetIsPersonal: true,
      plannedWorkoutId: 'taichi-open-close',
    });
    expect(await ownersOf()).toEqual([DEMO_OWNER_ID]);
  });

  test('is created beside the records of accounts', async () => {
    await createProfile('dana');
    const { readyFor } = open(signedOut);
    await readyFor(DEMO_OWNER_ID);
    expect(await ownersOf()).toEqual(['dana', DEMO_OWNER_ID]);
  });

  test('is not created when an account signs in before the database is open', async () => {
    const opening = Promise.withResolvers<Store>();
    getStore.mockReturnValue(opening.promise);
    const { switchTo, readyFor } = open({ status: 'loading', user: null });
    switchTo(as('dana'));
    opening.resolve(store);
    await readyFor('dana');
    expect(await ownersOf()).toEqual([]);
  });

  test('does not prevent signing in when it cannot be written', async () => {
    vi.spyOn(store, 'change').mockRejectedValue(new Error('disk full'));
    const { switchTo, readyFor } = open(signedOut);
    await readyFor(DEMO_OWNER_ID);
    switchTo(as('dana'));
    await readyFor('dana');
  });
});

describe('a database that does not open', () => {
  test.each([
    { reason: new Error('damaged'), title: he.startUp.failedTitle },
    { reason: new DatabaseInUseError(), title: he.startUp.otherTabTitle },
  ])('shows "$title", and opens on retry', async ({ reason, title }) => {
    await createProfile('dana');
    getStore.mockRejectedValueOnce(reason);
    const { readyFor } = open(as('dana'));
    expect(await screen.findByText(title)).toBeTruthy();
    fireEvent.click(screen.getByRole('button', { name: he.common.retry }));
    await readyFor('dana');
    expect(screen.queryByText(title)).toBeNull();
  });
});

test('does not start onboarding while the store is only in memory', async () => {
  const { app, readyFor } = open(as('dana'));
  await readyFor('dana');
  expect(store.keepsRecords).toBe(false);
  expect(app().needsOnboarding).toBe(false);
});

describe('today', () => {
  test('changes at midnight, also when the clock was set back a little', async () => {
    await createProfile('dana');
    vi.useFakeTimers({ now: new Date('2026-03-10T21:00:00Z'), shouldAdvanceTime: true });
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    expect(app().today).toBe('2026-03-10');
    const { plannedWorkoutId } = app();

    vi.setSystemTime(Date.now() - 5000);
    await act(() => vi.advanceTimersByTimeAsync(3_600_000));
    await act(() => vi.advanceTimersByTimeAsync(6000));

    expect(app().today).toBe('2026-03-11');
    expect(app().plannedWorkoutId).not.toBe(plannedWorkoutId);
  });

  test('follows the time zone of the phone, and step counting goes on', async () => {
    await createProfile('dana');
    vi.useFakeTimers({ now: new Date('2026-03-10T23:00:00Z'), shouldAdvanceTime: true });
    const { permissions, application } = phone();
    permissions.set('activity', 'granted');
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    await act(() => app().selectAndroidStepSource('phone'));
    await act(async () => expect(await app().startStepCounting()).toBe(true));
    expect(app().today).toBe('2026-03-11');

    application.leave();
    vi.stubEnv('TZ', 'America/New_York');
    application.open();
    await waitFor(() => expect(app().today).toBe('2026-03-10'));
    await waitFor(() => expect(app().stepSource.running).toBe(true));
  });
});

describe('settings', () => {
  test('are separate for each owner and survive a restart', async () => {
    await createProfile('dana');
    await createProfile('omer');
    const first = open(as('dana'));
    await first.readyFor('dana');
    await act(() => first.app().updateSettings({ workoutFavoritesByOwner: { dana: ['a'] } }));
    first.switchTo(as('omer'));
    await first.readyFor('omer');
    await act(() =>
      first.app().updateSettings({ theme: 'dark', workoutFavoritesByOwner: { omer: ['b'] } }),
    );

    const second = open(as('dana'));
    await second.readyFor('dana');
    expect(second.app().settings).toMatchObject({
      theme: 'dark',
      workoutFavoritesByOwner: { dana: ['a'], omer: ['b'] },
    });
    await act(() => second.app().forgetOwnerSettings('dana'));
    expect(second.app().settings.workoutFavoritesByOwner).toEqual({ omer: ['b'] });
  });

  test('keep a change made while they are read again at sign-out', async () => {
    await createProfile('dana');
    const { app, switchTo, readyFor } = open(as('dana'));
    await readyFor('dana');
    await act(() => app().updateSettings({ textScale: 1.15 }));
    const reading = Promise.withResolvers<void>();
    const get = store.get.bind(store);
    const slow = vi.spyOn(store, 'get').mockImplementation(async (table, id) => {
      const known = await get(table, id);
      if (id === SETTINGS_KEY) await reading.promise;
      return known;
    });
    switchTo(signedOut);
    await waitFor(() => expect(slow).toHaveBeenCalledWith('app_meta', SETTINGS_KEY));
    slow.mockRestore();
    await readyFor(DEMO_OWNER_ID);
    await act(() => app().updateSettings({ textScale: 1.5 }));
    await act(async () => reading.resolve());
    expect(app().settings.textScale).toBe(1.5);
  });

  test('reject a change whose owner signed out meanwhile', async () => {
    await createProfile('dana');
    const { app, switchTo, readyFor } = open(as('dana'));
    await readyFor('dana');
    const written = Promise.withResolvers<void>();
    vi.spyOn(store, 'change').mockReturnValue(written.promise);
    const change = app().updateSettings({ theme: 'dark' });
    switchTo(as('omer'));
    written.resolve();
    await expect(change).rejects.toThrow('Account transition');
  });
});

test('stops work for a record while it is deleted, and resumes it if that fails', async () => {
  await createProfile('dana');
  const { app, readyFor } = open(as('dana'));
  await readyFor('dana');
  const estimate = () =>
    app().ai.estimateFoodByName({ ownerId: 'dana', query: 'תפוח', locale: 'he' });
  const end = await act(async () => app().beginDeletion());
  await expect(estimate()).rejects.toThrow('Cancelled');
  await expect(app().updateSettings({ theme: 'dark' })).rejects.toThrow('Account transition');

  act(() => end(false));
  await expect(estimate()).rejects.toThrow('ai.error.consentRequired');
  await act(() => app().updateSettings({ theme: 'dark' }));
  expect(app().settings.theme).toBe('dark');
});

describe('automatic step import', () => {
  const samples = () =>
    store.all('health_sample', { where: { ownerId: 'dana' }, orderBy: { column: 'startAt' } });
  const newest = async () => (await samples()).at(-1)?.value;

  beforeEach(() => {
    phone().equipment.install('health-connect');
    phone().permissions.set('health-connect', 'granted');
    phone().steps.forget();
    phone().steps.walk(1500);
  });

  test('starts as soon as a new account has a profile', async () => {
    store = new MemoryStore(persistent);
    await store.init();
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    expect(app().needsOnboarding).toBe(true);
    expect(await samples()).toEqual([]);
    await createProfile('dana');
    await act(() => app().reloadProfile());
    await waitFor(async () => expect(await newest()).toBe(1500));
    expect(app().healthStatus?.isLiveConnection).toBe(true);
  });

  test('catches up when the application returns to the foreground', async () => {
    await createProfile('dana');
    const { readyFor } = open(as('dana'));
    await readyFor('dana');
    await waitFor(async () => expect(await newest()).toBe(1500));
    phone().application.leave();
    phone().steps.walk(700);
    act(() => phone().application.open());
    await waitFor(async () => expect(await newest()).toBe(2200));
  });

  test("uses the phone's own pedometer where Health Connect is missing", async () => {
    phone().equipment.remove('health-connect');
    await createProfile('dana');
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    await waitFor(() => expect(app().health.id).toBe('android-pedometer'));
    expect(app().settings.androidStepSourceByOwner).toEqual({ dana: 'phone' });
  });
});
