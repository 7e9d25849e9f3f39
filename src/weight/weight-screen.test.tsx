// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { HOUR_MS } from '@/platform/time-units';
import { addDays, rangeDays } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { getProfile, saveProfile } from '@/store/profile';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { phone } from '@/testing/phone';
import { linePoints } from './weight-chart';
import { WeightScreen } from './weight-screen';
import { formatWeight } from './weight-unit';

const { common, weightTracking } = he;
const ownerId = 'owner-1';
const today = '2026-03-03';

async function show({ days = 0, hideNumbers = false, flags = [] as string[] } = {}) {
  const store = new MemoryStore();
  const profile = flags.length > 0 ? await saveProfile(store, { ownerId, flags }, 'UTC') : null;
  await store.upsertMany(
    'body_measurement',
    rangeDays(addDays(today, -days), addDays(today, -1)).map((measuredAt, index) => ({
      id: measuredAt,
      ownerId,
      kind: 'weight',
      unit: 'kg',
      value: 80 + index / 10,
      measuredAt,
      revision: 1,
    })),
  );
  const app = { store, today, profile, settings: { ...DEFAULT_SETTINGS, hideNumbers } };
  render(
    <TestApp app={app}>
      <WeightScreen />
    </TestApp>,
  );
  await screen.findByText(weightTracking.historyTitle);
  return store;
}

test('the history shows the newest ten measurements, and all of them on request', async () => {
  await show({ days: 11 });
  const oldest = formatWeight(80);
  expect(screen.queryByText(oldest)).toBeNull();
  fireEvent.click(screen.getByText(common.more));
  expect(screen.getByText(oldest)).toBeTruthy();
  expect(screen.queryByText(common.more)).toBeNull();
  fireEvent.click(screen.getByText(common.less));
  expect(screen.queryByText(oldest)).toBeNull();
});

test('with hidden numbers no weight is shown, and new ones can still be saved', async () => {
  const store = await show({ days: 3, hideNumbers: true });
  expect(document.body.textContent).not.toMatch(/80\.\d/);
  expect(screen.getByRole('button', { name: weightTracking.energyMethod })).toBeTruthy();
  expect(screen.getByText('01.03.2026')).toBeTruthy();
  fireEvent.change(screen.getByLabelText(weightTracking.inputLabel), { target: { value: '74,5' } });
  fireEvent.click(screen.getByText(weightTracking.save));
  await screen.findByText(weightTracking.saved);
  expect(await store.all('body_measurement', { where: { measuredAt: today } })).toMatchObject([
    { value: 74.5 },
  ]);
});

test.each([
  { flags: ['smoker'], isSaid: true },
  { flags: ['dialysis'], isSaid: false },
  { flags: ['pregnancy'], isSaid: false },
])(
  'with the flags $flags, daily changes are called natural: $isSaid',
  async ({ flags, isSaid }) => {
    await show({ days: 3, flags });
    expect(screen.queryByText(weightTracking.fluctuations) !== null).toBe(isSaid);
  },
);

test('a measurement is deleted after a question, also from the profile', async () => {
  const store = await show({ days: 3 });
  const weighed = { weightKg: 80.2, weightMeasuredAt: '2026-03-02' };
  await saveProfile(store, { ownerId, ...weighed }, 'Asia/Jerusalem');
  const days = async () =>
    (await store.all('body_measurement')).map(({ measuredAt }) => measuredAt).sort();
  const remove = () =>
    fireEvent.click(screen.getByLabelText(`${common.delete}: ${formatDate('2026-03-02')}`));

  const ask = vi.spyOn(system, 'ask').mockResolvedValueOnce('keep').mockResolvedValueOnce('delete');
  await act(async () => remove());
  expect(await days()).toHaveLength(3);
  await act(async () => remove());
  await waitFor(async () => expect(await days()).toEqual(['2026-02-28', '2026-03-01']));
  expect(ask).toHaveBeenCalledTimes(2);
  const others = { weightKg: 80.1, weightMeasuredAt: '2026-03-01' };
  expect(await getProfile(store, ownerId)).toMatchObject(others);
});

test('a saved weight reads as saved until another one is typed', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  await show();
  const type = (value: string) =>
    fireEvent.change(screen.getByLabelText(weightTracking.inputLabel), { target: { value } });
  type('74.5');
  fireEvent.click(screen.getByText(weightTracking.save));
  await screen.findByText(weightTracking.saved);

  phone().application.leave();
  vi.setSystemTime(Date.now() + HOUR_MS);
  act(() => phone().application.open());
  expect(screen.getByText(weightTracking.saved)).toBeTruthy();
  type('7');
  expect(screen.queryByText(weightTracking.saved)).toBeNull();
});

test.each([
  { first: '2026-12-04', last: '2027-01-02', labels: ['04.12', '02.01'] },
  { first: '2017-01-05', last: '2027-01-02', labels: ['01.2017', '01.2027'] },
])('the time axis from $first to $last is labelled $labels', ({ first, last, labels }) => {
  const points = linePoints([first, last].map((date) => ({ id: date, date, valueKg: 80 })));
  expect(points.map(({ label }) => label)).toEqual(labels);
});

test('the line joins measurements up to two weeks apart', () => {
  const point = (date: string) => ({ id: date, date, valueKg: 80 });
  const points = linePoints(['2026-01-01', '2026-01-15', '2026-01-30'].map(point));
  expect(points.map(({ breakBefore }) => breakBefore)).toEqual([false, false, true]);
});
