// @vitest-environment jsdom
import { fireEvent, render, screen, within } from '@testing-library/react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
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

/** What was measured on the days up to yesterday. */
async function live({ steps, sleep }: Measured) {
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

describe('what changed, and one small step, for', () => {
  const rose = 'בממוצע 1,250 צעדים יותר ליום לעומת התקופה הקודמת.';
  const { insightStepsLessAction, insightStepsMoreAction, insightStepsSteadyAction } = uxRefresh;

  test.each<{ who: string; says: string; step: string; leadsTo: string } & Measured>([
    {
      who: 'somebody new, with two days',
      steps: [5200, 6400],
      sleep: [],
      says: insights.minimumComparison,
      step: insights.stepsMissingBody,
      leadsTo: '/settings/permissions',
    },
    {
      who: 'somebody with gaps',
      steps: [null, 5000, null, null, null, 7000, null, 6100, null, 7300, null, 8800, null, null],
      sleep: [null, 400, null],
      says: insights.minimumComparison,
      step: insightStepsSteadyAction,
      leadsTo: '/steps',
    },
    {
      who: 'somebody whose steps rose while the sleep fell',
      steps: [...times(7, () => 6000), ...times(7, () => 7250)],
      sleep: [...times(7, () => 450), ...times(7, () => 410)],
      says: rose,
      step: insightStepsMoreAction,
      leadsTo: '/steps',
    },
    {
      who: 'somebody with ten years',
      steps: times(3650, (day) => (day < 3643 ? 9000 : 8000)),
      sleep: times(3650, () => 430),
      says: 'בממוצע 1,000 צעדים פחות ליום לעומת התקופה הקודמת.',
      step: insightStepsLessAction,
      leadsTo: '/steps',
    },
  ])('$who', async ({ says, step, leadsTo, ...measured }) => {
    await live(measured);
    await open();

    expect(screen.getAllByText(says)).not.toEqual([]);
    const card = screen.getByText(step).parentElement?.parentElement as HTMLElement;
    fireEvent.click(within(card).getByRole('button'));
    expect(router.push).toHaveBeenLastCalledWith(leadsTo);
  });
});

test('what was not measured is nowhere a zero', async () => {
  await open();
  expect(screen.getAllByText(common.noData).length).toBeGreaterThan(4);
  expect(screen.queryByText(/^0/)).toBe(null);
});

test('a month takes the place of the week, and news that of what was read before', async () => {
  await live({ steps: times(60, () => 4000), sleep: [] });
  const become = await open();
  fireEvent.click(screen.getByRole('tab', { name: common.month }));
  expect(screen.getByText(states.loadingTitle)).toBeTruthy();
  expect(await screen.findByText('צעדים: 30 מתוך 30 ימים')).toBeTruthy();

  await live({ steps: [], sleep: [400] });
  become({ version: 1 });
  expect(screen.queryByText(states.loadingTitle)).toBe(null);
  expect(await screen.findByText('שינה: 1 מתוך 30 לילות')).toBeTruthy();
});

test('a record that cannot be read says so, and can be tried again', async () => {
  const read = vi.spyOn(store, 'all').mockRejectedValue(new Error('disk error'));
  draw();
  expect(await screen.findByText(uiJournal.loadFailed)).toBeTruthy();
  read.mockRestore();
  press(common.retry);
  expect(await screen.findByText(insights.noCorrelationClaim)).toBeTruthy();
});

test('reading brings no news, or it would go on for ever', async () => {
  const refresh = vi.fn();
  const stopWatching = onWritten(refresh);
  await open();
  stopWatching();
  expect(refresh).not.toHaveBeenCalled();
});

test.each([
  { who: 'somebody who smokes', flags: ['smoker'], isShown: true },
  { who: 'somebody who does not', flags: [], isShown: false },
])('cigarettes are shown to $who: $isShown', async ({ flags, isShown }) => {
  await open({ profile: { ownerId, flags: flags as string[] } as ProfileRow });
  expect(screen.queryByText(uxRefresh.insightSmokingTitle) !== null).toBe(isShown);
});

test('reference amounts are explained to whoever asks', async () => {
  await open({ profile: { ownerId, weightKg: 70, weightMeasuredAt: '2026-03-01' } as ProfileRow });
  expect(screen.queryByText(goals.protein)).toBe(null);
  press(insights.showGoals);
  expect(screen.getByText('58')).toBeTruthy();
  press(`${goals.protein}, 58, ${goals.referenceOnly}`);
  expect(router.push).toHaveBeenLastCalledWith('/profile/goals');
});

test('the latest values of four markers stand for all', async () => {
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
