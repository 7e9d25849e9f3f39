// @vitest-environment jsdom
import { fireEvent, render, screen, within } from '@testing-library/react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import type { AppContextValue } from '@/screen/use-app';
import { addDays, startOfZonedDay } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { onWritten } from '@/store/owner-lock';
import type { ProfileRow } from '@/store/tables/profile';
import { TestApp, testApp } from '@/testing/app';
import { router } from '@/testing/router';
import { importSamples } from '@/testing/samples';
import type { TestStore } from '@/testing/stores';
import { InsightsScreen } from './insights-screen';

const { common, goals, insights, labs, states, uiJournal, uxRefresh } = he;
const { ownerId } = testApp().session;
const timeZone = 'Asia/Jerusalem';
const today = '2026-03-15';

type Values = readonly (number | null)[];
type Measured = { steps: Values; sleep: Values };

let store: TestStore & MemoryStore;
beforeEach(() => {
  store = new MemoryStore() as TestStore & MemoryStore;
});

/** Stores steps and sleep for the days up to yesterday. */
async function measure({ steps, sleep }: Measured) {
  const dated = (values: Values) =>
    values.flatMap((value, index) =>
      value === null ? [] : [{ value, date: addDays(today, index - values.length) }],
    );
  const samples = dated(steps).map(({ value, date }) => {
    const startAt = new Date(startOfZonedDay(date, timeZone).getTime() + 3_600_000).toISOString();
    const source = {
      sourceId: 'watch',
      kind: 'watch',
      displayName: 'שעון',
      version: null,
    } as const;
    const record = { id: date, sourceRecordId: date, ownerId, metric: 'steps', source } as const;
    const period = { startAt, endAt: startAt, receivedAt: startAt };
    return { ...record, ...period, value, unit: 'count', revision: 1 };
  });
  await importSamples(store, samples, timeZone);
  const nights = dated(sleep).map(({ value, date }) => ({
    ...{ id: date, ownerId, date, source: 'manual', createdAt: `${date}T06:00:00.000Z` },
    durationMinutes: value,
  }));
  await store.upsertMany('sleep_entry', nights);
}

function draw(given: Partial<AppContextValue> = {}) {
  const app = (more: Partial<AppContextValue> = {}) => (
    <TestApp app={{ store, today, timeZone, ...given, ...more }}>
      <InsightsScreen />
    </TestApp>
  );
  const view = render(app());
  return (more: Partial<AppContextValue>) => view.rerender(app(more));
}

async function open(given: Partial<AppContextValue> = {}) {
  const become = draw(given);
  await screen.findByText(insights.noCorrelationClaim);
  return become;
}

const press = (name: string) =>
  fireEvent.click(screen.getAllByRole('button', { name })[0] as Element);
const times = (count: number, value: (index: number) => number) =>
  Array.from({ length: count }, (_, index) => value(index));

describe('the change and a suggestion, with', () => {
  const rose = fill(insights.stepsMore, { change: '1,250' });
  const { insightStepsLessAction, insightStepsMoreAction, insightStepsSteadyAction } = uxRefresh;

  test.each<{ data: string; says: string; step: string; leadsTo: string } & Measured>([
    {
      data: 'only two days',
      steps: [5200, 6400],
      sleep: [],
      says: insights.minimumComparison,
      step: insights.stepsMissingBody,
      leadsTo: '/settings/permissions',
    },
    {
      data: 'gaps',
      steps: [null, 5000, null, null, null, 7000, null, 6100, null, 7300, null, 8800, null, null],
      sleep: [null, 400, null],
      says: insights.minimumComparison,
      step: insightStepsSteadyAction,
      leadsTo: '/steps',
    },
    {
      data: 'more steps and less sleep',
      steps: [...times(7, () => 6000), ...times(7, () => 7250)],
      sleep: [...times(7, () => 450), ...times(7, () => 410)],
      says: rose,
      step: insightStepsMoreAction,
      leadsTo: '/steps',
    },
    {
      data: 'ten years of data',
      steps: times(3650, (day) => (day < 3643 ? 9000 : 8000)),
      sleep: times(3650, () => 430),
      says: fill(insights.stepsLess, { change: '1,000' }),
      step: insightStepsLessAction,
      leadsTo: '/steps',
    },
  ])('$data', async ({ says, step, leadsTo, ...measured }) => {
    await measure(measured);
    await open();

    expect(screen.getAllByText(says)).not.toEqual([]);
    const card = screen.getByText(step).parentElement?.parentElement as HTMLElement;
    fireEvent.click(within(card).getByRole('button'));
    expect(router.push).toHaveBeenLastCalledWith(leadsTo);
  });
});

test('an evening of steps on the first day is no change of habit a week later', async () => {
  await measure({ steps: [400, ...times(10, () => 8000)], sleep: [] });
  const createdAt = '2026-03-04T20:00:00.000+02:00';
  await open({ profile: { createdAt } as ProfileRow });
  expect(screen.getAllByText(insights.sameAverage)).not.toEqual([]);
});

test('missing data is never shown as 0', async () => {
  await open();
  expect(screen.getAllByText(common.noData).length).toBeGreaterThan(4);
  expect(screen.queryByText(/^0/)).toBe(null);
});

test('choosing another period shows a loading state, new data replaces the old without one', async () => {
  await measure({ steps: times(60, () => 4000), sleep: [] });
  const become = await open();
  fireEvent.click(screen.getByRole('tab', { name: common.month }));
  expect(screen.getByText(states.loadingTitle)).toBeTruthy();
  expect(
    await screen.findByText(fill(uxRefresh.insightStepCoverage, { count: 30, total: 30 })),
  ).toBeTruthy();

  await measure({ steps: [], sleep: [400] });
  become({ version: 1 });
  expect(screen.queryByText(states.loadingTitle)).toBe(null);
  expect(
    await screen.findByText(fill(uxRefresh.insightSleepCoverage, { count: 1, total: 30 })),
  ).toBeTruthy();
});

test('a failed read shows an error, and can be retried', async () => {
  const read = vi.spyOn(store, 'all').mockRejectedValue(new Error('disk error'));
  draw();
  expect(await screen.findByText(uiJournal.loadFailed)).toBeTruthy();
  read.mockRestore();
  press(common.retry);
  expect(await screen.findByText(insights.noCorrelationClaim)).toBeTruthy();
});

test('reading does not notify of writes, which would cause an endless loop', async () => {
  const refresh = vi.fn();
  const stopWatching = onWritten(refresh);
  await open();
  stopWatching();
  expect(refresh).not.toHaveBeenCalled();
});

test.each([
  { flags: ['smoker'], isShown: true },
  { flags: [], isShown: false },
])('cigarettes are shown with the profile flags $flags: $isShown', async ({ flags, isShown }) => {
  await open({ profile: { ownerId, flags: flags as string[] } as ProfileRow });
  expect(screen.queryByText(uxRefresh.insightSmokingTitle) !== null).toBe(isShown);
});

test('reference values are listed on request, and link to the goals', async () => {
  await open({ profile: { ownerId, weightKg: 70, weightMeasuredAt: '2026-03-01' } as ProfileRow });
  expect(screen.queryByText(goals.protein)).toBe(null);
  press(insights.showGoals);
  expect(screen.getByText('58')).toBeTruthy();
  press(`${goals.protein}, 58, ${goals.referenceOnly}`);
  expect(router.push).toHaveBeenLastCalledWith('/profile/goals');
});

test('the latest values of at most four lab markers are shown', async () => {
  const markers = ['glucose', 'hba1c', 'ldl', 'hdl', 'ferritin', 'egfr'];
  const result = { ownerId, originalUnit: 'u', reviewStatus: 'confirmed' };
  const rows = markers.map((analyteId, index) => ({
    ...{ ...result, id: analyteId, analyteId, originalValue: index + 4, sampledAt: '2026-02-01' },
    sign: analyteId === 'hba1c' ? '<' : null,
  }));
  const before = { ...result, id: 'old', analyteId: 'hba1c', originalValue: 9 };
  await store.upsertMany('lab_result', [...rows, { ...before, sampledAt: '2025-02-01' }]);
  await open();
  expect(screen.getByText(/<5.0 u/)).toBeTruthy();
  expect(screen.getAllByText(/^\u2066.* u\u2069$/)).toHaveLength(4);
  expect(screen.queryByText(labs.emptyBody)).toBe(null);
});
