// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { addDays, rangeDays } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { getProfile, saveProfile } from '@/store/profile';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { linePoints } from './weight-chart';
import { WeightScreen } from './weight-screen';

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
  await screen.findByText('מדידות קודמות');
  return store;
}

test('the newest weighings are listed, the others when they are asked for', async () => {
  await show({ days: 11 });
  expect(screen.queryByText('80.0 ק״ג')).toBeNull();
  fireEvent.click(screen.getByText('עוד'));
  expect(screen.getByText('80.0 ק״ג')).toBeTruthy();
  expect(screen.queryByText('עוד')).toBeNull();
  fireEvent.click(screen.getByText('פחות'));
  expect(screen.queryByText('80.0 ק״ג')).toBeNull();
});

test('whoever hides numbers sees none, and can still write one down', async () => {
  const store = await show({ days: 3, hideNumbers: true });
  expect(document.body.textContent).not.toMatch(/80\.\d/);
  expect(screen.getByRole('button', { name: 'לקריאה על חישוב אנרגיה ומשקל' })).toBeTruthy();
  expect(screen.getByText('01.03.2026')).toBeTruthy();
  fireEvent.change(screen.getByLabelText('משקל בקילוגרמים'), { target: { value: '74,5' } });
  fireEvent.click(screen.getByText('שמירת מדידה'));
  await screen.findByText('המשקל נשמר');
  expect(await store.all('body_measurement', { where: { measuredAt: today } })).toMatchObject([
    { value: 74.5 },
  ]);
});

test.each([
  { flags: ['smoker'], note: /^שינויים מיום ליום הם טבעיים/ },
  { flags: ['dialysis'], note: /הצטברות נוזלים/ },
  { flags: ['pregnancy'], note: /טשטוש ראייה/ },
])('what changes from day to day mean with $flags', async ({ flags, note }) => {
  await show({ days: 3, flags });
  expect(screen.getByText(note)).toBeTruthy();
  expect(screen.queryAllByText(/הם טבעיים/)).toHaveLength(flags.includes('smoker') ? 1 : 0);
});

test('a wrong weighing goes, with what the profile has of it, and comes back', async () => {
  const store = await show({ days: 3 });
  const weighed = { weightKg: 80.2, weightMeasuredAt: '2026-03-02' };
  await saveProfile(store, { ownerId, ...weighed }, 'Asia/Jerusalem');
  const days = async () =>
    (await store.all('body_measurement')).map(({ measuredAt }) => measuredAt).sort();

  fireEvent.click(screen.getByText('כל התקופה'));
  fireEvent.click(screen.getByText('עריכה'));
  fireEvent.click(screen.getByLabelText('מחיקה: 02.03.2026, 80.2 ק״ג'));
  const undo = screen.getByRole('button', { name: 'ביטול פעולה' });
  await waitFor(() => expect(undo.ariaDisabled).not.toBe('true'));
  expect(await days()).toEqual(['2026-02-28', '2026-03-01']);
  const others = { weightKg: 80.1, weightMeasuredAt: '2026-03-01' };
  expect(await getProfile(store, ownerId)).toMatchObject(others);

  fireEvent.click(undo);
  await waitFor(async () => expect(await getProfile(store, ownerId)).toMatchObject(weighed));
  expect(await days()).toEqual(['2026-02-28', '2026-03-01', '2026-03-02']);

  fireEvent.click(screen.getByText('סיום'));
  const period = await screen.findByRole('button', { name: 'כל התקופה' });
  expect(period.ariaPressed).toBe('true');
});

test('two weeks without a weighing are joined, a day more is a gap', () => {
  const point = (date: string) => ({ id: date, date, valueKg: 80 });
  const points = linePoints(['2026-01-01', '2026-01-15', '2026-01-30'].map(point));
  expect(points.map(({ breakBefore }) => breakBefore)).toEqual([false, false, true]);
});
