// @vitest-environment jsdom

import {
  act,
  cleanup,
  fireEvent,
  render,
  screen,
  waitForElementToBeRemoved,
  within,
} from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { ApiError } from '@/api/api-error';
import { weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { AppContextValue } from '@/screen/use-app';
import { type HealthStatus, IDLE_STEP_SOURCE } from '@/steps/types';
import { setManualGoal } from '@/store/goals';
import { createMealDraft } from '@/store/meals';
import { MemoryStore } from '@/store/memory-store';
import { getProfile, saveProfile } from '@/store/profile';
import { TestApp, testApp } from '@/testing/app';
import { router } from '@/testing/router';
import { importSamples } from '@/testing/samples';
import { TodayScreen } from './today-screen';

const {
  common,
  friends,
  habit,
  health,
  hydration,
  permissionsHub,
  refresh,
  score,
  states,
  stepsDashboard,
  today: texts,
  weightTracking,
} = he;
const { ownerId } = testApp().session;
const { timeZone, today } = testApp();

let store: MemoryStore;
beforeEach(() => {
  store = new MemoryStore();
});
afterEach(() => vi.unstubAllGlobals());

const application = (app: Partial<AppContextValue> = {}) => (
  <TestApp app={{ store, ...app }}>
    <TodayScreen />
  </TestApp>
);

/** Opens the screen, and returns a function to change the application's state. */
async function open(app?: Partial<AppContextValue>) {
  const view = render(application(app));
  await screen.findByText(texts.persistenceTotal);
  return (next: Partial<AppContextValue>) => view.rerender(application(next));
}

const button = (name: string | RegExp) => screen.getByRole('button', { name });
const drinks = () => store.all('beverage_entry');

async function walk(steps: number) {
  const startAt = new Date(Date.now() - 1000).toISOString();
  const source = { sourceId: 'watch', kind: 'watch', displayName: 'שעון', version: null } as const;
  const sample = { id: 'a', ownerId, metric: 'steps', sourceRecordId: 'a', source } as const;
  const period = { startAt, endAt: startAt, receivedAt: startAt };
  const read = { ...sample, ...period, value: steps, unit: 'count', revision: 1 };
  await importSamples(store, [read], timeZone);
}

test('without data, values are shown as not measured instead of 0', async () => {
  await open();
  expect(screen.getByText(common.notMeasured)).toBeTruthy();
  expect(screen.queryByRole('progressbar', { name: `${texts.progress} ${texts.stepsCard}` })).toBe(
    null,
  );
  const { parentElement: dailyScore } = screen.getByText(score.dailyScore);
  expect(dailyScore?.textContent).toContain(common.pendingData);
});

test('all reads start with the first render, none depends on the result of another', async () => {
  await open();
  cleanup();
  await createMealDraft(store, { ownerId, date: today, slot: 'lunch', photoUri: null });
  const reads = [vi.spyOn(store, 'all'), vi.spyOn(store, 'get')];
  const count = () => reads.reduce((sum, { mock }) => sum + mock.calls.length, 0);

  render(application());
  const atOnce = count();
  await screen.findByText(score.dailyScore);
  expect(atOnce).toBeGreaterThan(0);
  expect(count()).toBe(atOnce);
});

test('steps fill the ring and the plan', async () => {
  await walk(4560);
  await open({ stepsTarget: 10_000 });
  expect(screen.getByText('4,560')).toBeTruthy();
  expect(screen.getAllByText('46%')).toHaveLength(2);
});

test('a new goal counts at once for the ring and the plan', async () => {
  await walk(4560);
  const become = await open({ stepsTarget: 8000 });
  become({ stepsTarget: 5000 });
  expect(await screen.findByRole('group', { name: /4,560.*5,000/ })).toBeTruthy();
  expect(screen.getAllByText('91%')).toHaveLength(2);
  become({ stepsTarget: 4000 });
  expect(await screen.findAllByText('100%')).toHaveLength(2);
});

describe('the source of steps', () => {
  const counting = { ...IDLE_STEP_SOURCE, supported: true, foregroundOnly: true };

  test('shows its state, and links to the permissions and the step history', async () => {
    const healthStatus: HealthStatus = {
      adapterId: 'health-connect',
      isLiveConnection: false,
      availability: 'needs-permission',
      permissions: 'not-requested',
      grantedMetrics: [],
      lastSyncAt: null,
      noteKey: 'health.status.needsPermission',
    };
    const become = await open({ healthStatus });
    screen.getByText(health.status.needsPermission);
    fireEvent.click(button(permissionsHub.title));
    expect(router.push).toHaveBeenLastCalledWith('/settings/permissions');
    fireEvent.click(button(stepsDashboard.open));
    expect(router.push).toHaveBeenLastCalledWith('/steps-tab');

    become({ healthStatus, stepSource: counting });
    screen.getByText(texts.stepsOff);
    button(texts.stepsStart);
    become({ healthStatus, stepSource: { ...counting, running: true } });
    screen.getByText(texts.stepsWaiting);
    expect(screen.queryByRole('button', { name: texts.stepsStart })).toBe(null);
  });

  test('offers walk mode if it counts only with the screen on, and reports a failure', async () => {
    const stepSource = { ...counting, running: true, hasSignal: true };
    const setWalkMode = vi.fn(() => false);
    const become = await open({ stepSource, setWalkMode });
    fireEvent.click(button(texts.stepsWalkStart));
    expect(setWalkMode).toHaveBeenCalledExactlyOnceWith(true);
    screen.getByText(texts.stepsWalkFailed);

    become({ stepSource: { ...stepSource, walkMode: true }, setWalkMode });
    screen.getByText(texts.stepsWalkOn);
    fireEvent.click(button(texts.stepsWalkStop));
    expect(setWalkMode).toHaveBeenLastCalledWith(false);
    expect(screen.queryByText(texts.stepsWalkFailed)).toBe(null);
  });
});

describe('a glass of water', () => {
  test('is logged for every press, also while the one before is being saved', async () => {
    await setManualGoal(store, { ownerId, domain: 'water', value: 2000, unit: 'ml' });
    await open();

    fireEvent.click(button(refresh.addWater));
    fireEvent.click(button(refresh.addWater));

    await screen.findByText(/^400.*2\D/);
    const glass = { ownerId, date: today, volumeMl: 200 };
    expect(await drinks()).toMatchObject([glass, glass]);
  });

  test('is confirmed for a moment after the last press, without moving the button of the card', async () => {
    await open();
    vi.useFakeTimers();
    const drink = (name: string | RegExp = refresh.addWater) =>
      act(async () => fireEvent.click(button(name)));
    const pass = (ms: number) => act(async () => vi.advanceTimersByTime(ms));
    const isConfirmed = () => screen.queryByText(hydration.cupAdded) !== null;

    await drink();
    await pass(1000);
    await drink();
    await pass(2100);
    expect(isConfirmed()).toBe(true);
    await pass(200);
    expect(isConfirmed()).toBe(false);
    await drink(/200/);
    expect(isConfirmed()).toBe(false);
    expect(await drinks()).toHaveLength(3);
  });
});

describe('a habit of the plan', () => {
  const summary = () => button(habit.daySummary);
  const press = () => act(async () => fireEvent.click(summary()));
  const isTicked = () => summary().getAttribute('aria-pressed') === 'true';

  test('is marked with one press, and unmarked with another', async () => {
    await open();
    await press();
    await vi.waitFor(() => expect(isTicked()).toBe(true));
    expect(await store.all('habit_log')).toMatchObject([{ date: today, habitId: 'day-summary' }]);
    await press();
    await vi.waitFor(() => expect(isTicked()).toBe(false));
  });

  test('shows an error when saving fails', async () => {
    await open();
    vi.spyOn(store, 'upsert').mockRejectedValueOnce(new Error('disk full'));
    await press();
    expect(screen.getByText(common.notSaved)).toBeTruthy();
    expect(isTicked()).toBe(false);
  });
});

test('a rest day can be set and taken back', async () => {
  await open();
  const restDay = async () => (await store.all('day_plan', { where: { date: today } }))[0]?.restDay;

  const press = (name: string) => act(async () => fireEvent.click(button(name)));

  await press(texts.restToday);
  await press(texts.restTodayUndo);
  expect(await restDay()).toBe(0);
  await press(texts.restToday);
  expect(button(texts.restTodayUndo)).toBeTruthy();
  expect(await restDay()).toBe(1);
  const { parentElement: dailyScore } = screen.getByText(score.dailyScore);
  expect(dailyScore?.textContent).toBe(`${score.dailyScore}${common.pendingData}`);
});

describe('the weight', () => {
  const type = (value: string) =>
    fireEvent.change(screen.getByLabelText(weightTracking.inputLabel), { target: { value } });
  const save = () => act(async () => fireEvent.click(button(texts.weightQuickAdd)));

  test('replaces an earlier one of today, and updates the profile', async () => {
    const profile = await saveProfile(store, { ownerId, weightKg: 74 }, timeZone);
    await open({ profile });

    for (const weight of ['73', '72,5']) {
      type(weight);
      await save();
      expect(screen.getByText(weightTracking.saved)).toBeTruthy();
    }
    const kept = await store.all('body_measurement');
    expect(kept).toMatchObject([{ value: 72.5, measuredAt: today }]);
    expect((await getProfile(store, ownerId))?.weightKg).toBe(72.5);
  });

  test('stays in the field when it is invalid or saving fails', async () => {
    await open();
    type('7e1');
    await save();
    expect(screen.getByText(weightTracking.invalid)).toBeTruthy();

    type('71');
    vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
    await save();
    expect(screen.getByText(weightTracking.failed)).toBeTruthy();
    expect(screen.getByDisplayValue('71')).toBeTruthy();
  });
});

describe("the group's goal", () => {
  const session = { ownerId, groupId: 'family', isDemo: false };

  test.each([
    { response: { target: 20, achieved: 15 }, shown: '75%' },
    { response: { target: 0, achieved: 0 }, shown: texts.groupGoalEmptyTitle },
    { response: { target: 20 }, shown: texts.groupGoalEmptyTitle },
  ])('$response is shown as $shown', async ({ response, shown }) => {
    vi.stubGlobal('fetch', async () => Response.json(response));
    await open({ session });
    expect(await screen.findByText(shown)).toBeTruthy();
  });

  const uploaded = { sent: 14, skipped: 0, remaining: 0, error: null };

  test('is read again on return and after an upload', async () => {
    let achieved = 15;
    vi.stubGlobal('fetch', async () => Response.json({ target: 20, achieved }));
    const become = await open({ session });
    await screen.findByText('75%');

    achieved = 16;
    window.pretendPhone?.application.leave();
    window.pretendPhone?.application.open();
    expect(await screen.findByText('80%')).toBeTruthy();

    achieved = 17;
    become({ session, progressSync: uploaded });
    expect(await screen.findByText('85%')).toBeTruthy();
  });

  test('is not read again after a failed upload', async () => {
    let achieved = 15;
    const fetchGoal = vi.fn(async () => Response.json({ target: 20, achieved }));
    vi.stubGlobal('fetch', fetchGoal);
    const become = await open({ session });
    await screen.findByText('75%');

    const failed = { sent: 0, skipped: 0, remaining: 14, error: new ApiError('offline') };
    become({ session, progressSync: failed });
    achieved = 16;
    become({ session, progressSync: uploaded });
    await screen.findByText('80%');
    expect(fetchGoal).toHaveBeenCalledTimes(2);
  });

  test('is hidden when the request fails', async () => {
    let status = 200;
    vi.stubGlobal('fetch', async () => Response.json({ target: 20, achieved: 15 }, { status }));
    const become = await open({ session });
    await screen.findByText('75%');

    status = 500;
    become({ session, progressSync: uploaded });
    await waitForElementToBeRemoved(() => screen.queryByText('75%'));
    expect(screen.queryByText(new RegExp(`${texts.groupGoal}|${friends.workoutsThisWeek}`))).toBe(
      null,
    );
  });
});

test('a failed read shows an error, and can be retried', async () => {
  const read = vi.spyOn(store, 'all').mockRejectedValue(new Error('disk error'));
  render(application());
  const retry = await screen.findByRole('button', { name: common.retry });
  expect(screen.getByText(states.errorTitle)).toBeTruthy();

  read.mockRestore();
  fireEvent.click(retry);
  expect(screen.getByText(states.loadingTitle)).toBeTruthy();
  expect(await screen.findByText(texts.persistenceTotal)).toBeTruthy();
});

test('the demo shows the sample goal, without rest day and permissions', async () => {
  await open({ session: { ownerId, groupId: 'demo-group', isDemo: true } });
  expect(screen.getByText('75%')).toBeTruthy();
  expect(screen.getByText(common.exampleOnly)).toBeTruthy();
  expect(screen.queryByText(texts.restToday)).toBe(null);
  expect(screen.queryByText(permissionsHub.title)).toBe(null);
});

test('the week strip highlights today', async () => {
  await open({ today: '2026-12-17' });
  const days = within(screen.getByLabelText(refresh.weekLabel)).getAllByRole('figure');
  expect(days).toHaveLength(7);
  expect(days[4]?.getAttribute('aria-label')).toBe(
    `${common.today}, ${weekdayShort('2026-12-17')}, 17.12.2026`,
  );
  expect(days[1]?.textContent).toBe(`${weekdayShort('2026-12-14')}14`);
});
