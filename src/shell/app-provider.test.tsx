// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { AccountUser } from '@/api/account-schemas';
import { SessionContext, type SessionContextValue } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { DatabaseInUseError } from '@/platform/database/types';
import { type AppContextValue, useApp } from '@/screen/use-app';
import { DEMO_OWNER_ID } from '@/store/demo';
import { setManualGoal } from '@/store/goals';
import { SETTINGS_KEY } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { saveProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { testSession } from '@/testing/app';
import { AppProvider } from './app-provider';

const { getStore, getMyGroups } = vi.hoisted(() => ({ getStore: vi.fn(), getMyGroups: vi.fn() }));
vi.mock('@/store/get-store', () => ({ getStore }));
vi.mock('@/api/groups', () => ({ getMyGroups }));

const zone = 'Asia/Jerusalem';
let store: MemoryStore;

beforeEach(async () => {
  localStorage.clear();
  store = new MemoryStore();
  await store.init();
  getStore.mockReset().mockImplementation(async () => store);
  getMyGroups.mockReset().mockResolvedValue([]);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const signedOut = { status: 'signedOut', user: null } as const;
const as = (id: string): Partial<SessionContextValue> => ({
  status: 'signedIn',
  user: { id, avatarUrl: null } as AccountUser,
});

function Frame({ onDrawn }: { onDrawn: (app: AppContextValue) => void }) {
  onDrawn(useApp());
  return null;
}

/** Draws the application's state and keeps every frame of it. */
function open(first: Partial<SessionContextValue>) {
  const frames: AppContextValue[] = [];
  const tree = (session: Partial<SessionContextValue>) => (
    <SessionContext value={testSession(session)}>
      <AppProvider>
        <Frame onDrawn={(app) => frames.push(app)} />
      </AppProvider>
    </SessionContext>
  );
  const { rerender } = render(tree(first));
  const app = () => {
    const frame = frames.at(-1);
    if (!frame) throw new Error('Nothing was drawn yet');
    return frame;
  };
  return {
    frames,
    app,
    become: (session: Partial<SessionContextValue>) => rerender(tree(session)),
    readyFor: (ownerId: string) =>
      waitFor(() => expect(app()).toMatchObject({ ready: true, session: { ownerId } })),
  };
}

const person = (ownerId: string) => saveProfile(store, { ownerId, displayName: ownerId }, zone);

const phone = () => {
  if (!window.pretendPhone) throw new Error('The page has no pretend phone');
  return window.pretendPhone;
};

describe('who owns the record', () => {
  const targets: Record<string, number> = { dana: 5000, omer: 12_000 };

  beforeEach(async () => {
    for (const [ownerId, value] of Object.entries(targets)) {
      await person(ownerId);
      await setManualGoal(store, { ownerId, domain: 'steps', value, unit: 'steps' });
    }
  });

  function expectOwnFrames(frames: AppContextValue[]) {
    for (const { session, ready, profile, stepsTarget } of frames) {
      expect(profile === null || profile.ownerId === session.ownerId).toBe(true);
      if (ready) expect(stepsTarget).toBe(targets[session.ownerId] ?? 8000);
    }
  }

  test('no frame shows one account what belongs to another', async () => {
    const { frames, become, readyFor } = open(as('dana'));
    await readyFor('dana');
    become(as('omer'));
    await readyFor('omer');
    become(signedOut);
    await readyFor(DEMO_OWNER_ID);
    become(as('dana'));
    await readyFor('dana');
    expectOwnFrames(frames);
  });

  test('nor when the profile is reloaded before the rest has come', async () => {
    const { app, frames, become, readyFor } = open(as('dana'));
    await readyFor('dana');
    const goals = Promise.withResolvers<void>();
    const all = store.all.bind(store);
    vi.spyOn(store, 'all').mockImplementation(async (table, options) => {
      if (table === 'goal_version') await goals.promise;
      return all(table, options);
    });
    become(as('omer'));
    const reloaded = app().reloadProfile();
    await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
    goals.resolve();
    await act(() => reloaded);
    await readyFor('omer');
    expectOwnFrames(frames);
  });

  test('a failed profile keeps the boot screen, and a retry brings it', async () => {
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

  test('the group is asked for again once the connection is back', async () => {
    getMyGroups.mockRejectedValueOnce(new Error('offline')).mockResolvedValue([{ id: 'family' }]);
    const { app, become, readyFor } = open({ ...as('dana'), accountConfirmed: false });
    await readyFor('dana');
    await waitFor(() => expect(getMyGroups).toHaveBeenCalled());
    become({ ...as('dana'), accountConfirmed: false, offline: true });
    getMyGroups.mockClear();
    become(as('dana'));
    await waitFor(() => expect(app().session.groupId).toBe('family'));
  });
});

test('a signed-in person whom nobody knows yet gets no record, and another try', async () => {
  const refresh = vi.fn(async () => undefined);
  const { frames, become, readyFor } = open({ status: 'signedIn', user: null, refresh });
  fireEvent.click(await screen.findByRole('button', { name: he.common.retry }));
  expect(refresh).toHaveBeenCalledOnce();
  expect(frames).toEqual([]);

  await person('dana');
  become(as('dana'));
  await readyFor('dana');
});

describe('the example record', () => {
  const namesOf = async () => (await store.all('profile')).map(({ ownerId }) => ownerId);

  test('is there for whoever has not signed in', async () => {
    const { app, readyFor } = open(signedOut);
    await readyFor(DEMO_OWNER_ID);
    expect(app()).toMatchObject({
      needsOnboarding: false,
      session: { isDemo: true, groupId: 'demo-group' },
      stepsTarget: 8000,
      stepsTargetIsPersonal: true,
      plannedWorkoutId: 'taichi-open-close',
    });
    expect(await namesOf()).toEqual([DEMO_OWNER_ID]);
  });

  test('never takes the place of what somebody has entered', async () => {
    await person('dana');
    const { readyFor } = open(signedOut);
    await readyFor(DEMO_OWNER_ID);
    expect(await namesOf()).toEqual(['dana', DEMO_OWNER_ID]);
  });

  test('does not come any more when somebody has signed in meanwhile', async () => {
    const opening = Promise.withResolvers<Store>();
    getStore.mockReturnValue(opening.promise);
    const { become, readyFor } = open({ status: 'loading', user: null });
    become(as('dana'));
    opening.resolve(store);
    await readyFor('dana');
    expect(await namesOf()).toEqual([]);
  });

  test('that cannot be written keeps nobody from signing in', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.spyOn(store, 'change').mockRejectedValue(new Error('disk full'));
    const { become, readyFor } = open(signedOut);
    await readyFor(DEMO_OWNER_ID);
    become(as('dana'));
    await readyFor('dana');
  });
});

describe('a record that does not open', () => {
  test.each([
    { reason: new Error('damaged'), title: he.startUp.failedTitle },
    { reason: new DatabaseInUseError(), title: he.startUp.otherTabTitle },
  ])('says "$title", and opens with a later try', async ({ reason, title }) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    await person('dana');
    getStore.mockRejectedValueOnce(reason);
    const { readyFor } = open(as('dana'));
    expect(await screen.findByText(title)).toBeTruthy();
    fireEvent.click(screen.getByRole('button', { name: he.common.retry }));
    await readyFor('dana');
    expect(screen.queryByText(title)).toBeNull();
  });
});

test('without their record nobody is asked again who they are', async () => {
  const { app, readyFor } = open(as('dana'));
  await readyFor('dana');
  expect(store.keepsRecords).toBe(false);
  expect(app().needsOnboarding).toBe(false);
});

describe('the day', () => {
  test('changes at midnight, also when the clock was set back a little', async () => {
    await person('dana');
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

  test('is that of the phone, which goes on counting steps after a flight', async () => {
    await person('dana');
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
  test('stay apart by owner and outlive the process', async () => {
    await person('dana');
    await person('omer');
    const first = open(as('dana'));
    await first.readyFor('dana');
    await act(() => first.app().updateSettings({ workoutFavoritesByOwner: { dana: ['a'] } }));
    first.become(as('omer'));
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

  test('what is chosen in the instant of a sign-in stays', async () => {
    await person('dana');
    const { app, become, readyFor } = open(as('dana'));
    await readyFor('dana');
    await act(() => app().updateSettings({ textScale: 1.15 }));
    const reading = Promise.withResolvers<void>();
    const get = store.get.bind(store);
    const slow = vi.spyOn(store, 'get').mockImplementation(async (table, id) => {
      const known = await get(table, id);
      if (id === SETTINGS_KEY) await reading.promise;
      return known;
    });
    become(signedOut);
    await waitFor(() => expect(slow).toHaveBeenCalledWith('app_meta', SETTINGS_KEY));
    slow.mockRestore();
    await readyFor(DEMO_OWNER_ID);
    await act(() => app().updateSettings({ textScale: 1.5 }));
    await act(async () => reading.resolve());
    expect(app().settings.textScale).toBe(1.5);
  });

  test('a change whose owner has left is refused', async () => {
    await person('dana');
    const { app, become, readyFor } = open(as('dana'));
    await readyFor('dana');
    const written = Promise.withResolvers<void>();
    vi.spyOn(store, 'change').mockReturnValue(written.promise);
    const change = app().updateSettings({ theme: 'dark' });
    become(as('omer'));
    written.resolve();
    await expect(change).rejects.toThrow('Account transition');
  });
});

describe('steps without a tap', () => {
  const today = () =>
    store.all('health_sample', { where: { ownerId: 'dana' }, orderBy: { column: 'startAt' } });
  const newest = async () => (await today()).at(-1)?.value;

  beforeEach(() => {
    phone().equipment.install('health-connect');
    phone().permissions.set('health-connect', 'granted');
    phone().steps.forget();
    phone().steps.walk(1500);
  });

  test('are imported as soon as a new account has its profile', async () => {
    store = new MemoryStore({ read: () => null, write: () => {}, remove: () => {} });
    await store.init();
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    expect(app().needsOnboarding).toBe(true);
    expect(await today()).toEqual([]);
    await person('dana');
    await act(() => app().reloadProfile());
    await waitFor(async () => expect(await newest()).toBe(1500));
    expect(app().healthStatus?.isLiveConnection).toBe(true);
  });

  test('catch up when the application comes back to the front', async () => {
    await person('dana');
    const { readyFor } = open(as('dana'));
    await readyFor('dana');
    await waitFor(async () => expect(await newest()).toBe(1500));
    phone().application.leave();
    phone().steps.walk(700);
    act(() => phone().application.open());
    await waitFor(async () => expect(await newest()).toBe(2200));
  });

  test('come from the phone itself where Health Connect is missing', async () => {
    phone().equipment.remove('health-connect');
    await person('dana');
    const { app, readyFor } = open(as('dana'));
    await readyFor('dana');
    await waitFor(() => expect(app().health.id).toBe('android-pedometer'));
    expect(app().settings.androidStepSourceByOwner).toEqual({ dana: 'phone' });
  });
});
