// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { formatDate } from '@/i18n/format';
import { system } from '@/platform/system';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { TestApp, testApp } from '@/testing/app';
import { livedNights, storeNights } from '@/testing/lived-nights';
import type { NightKind } from '@/testing/night-plans';
import { playNightAudio } from '../sound/screen/night-playback';
import { SleepScreen } from './sleep-screen';

vi.mock('../sound/screen/night-playback', () => ({ playNightAudio: vi.fn(async () => null) }));

const ownerId = 'owner-1';
const today = '2026-03-03';
const nights = livedNights({ ownerId, today, timeZone: DEFAULT_TIMEZONE });
const dateOf = (kind: NightKind) => nights.find((night) => night.kind === kind)?.date ?? '';

let store: MemoryStore;
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-03T08:00:00+02:00') });
  store = new MemoryStore();
  await storeNights(store, nights);
});
afterEach(() => {
  vi.useRealTimers();
});

const show = (timeZone = DEFAULT_TIMEZONE) =>
  render(
    <TestApp app={{ store, today, timeZone }}>
      <SleepScreen />
    </TestApp>,
  );

const choose = async (kind: NightKind) =>
  fireEvent.click(
    await screen.findByRole('button', { name: new RegExp(`^${formatDate(dateOf(kind))}`) }),
  );

test.each([
  { kind: 'full', says: 'יש אומדן שינה' },
  { kind: 'nap', says: 'המעקב היה קצר מדי לחישוב השינה.' },
  { kind: 'longGap', says: 'חיישן התנועה הפסיק לדווח במהלך הלילה.' },
  { kind: 'onTheTable', says: /^ייתכן שהטלפון היה רחוק מהגוף/ },
  { kind: 'awake', says: /^לא זוהתה הירדמות רציפה/ },
  { kind: 'onlyRecorded', says: 'נשמרו נתוני קול בלבד' },
  { kind: 'nothing', says: 'אין נתונים ליום הזה' },
] as const)('a night of the kind "$kind" says so', async ({ kind, says }) => {
  show();
  await choose(kind);
  expect(await screen.findAllByText(says)).not.toEqual([]);
});

test('in the morning the night stands first, and in the evening the button that begins one', async () => {
  const order = () => screen.getAllByRole('heading', { level: 3 }).map((one) => one.textContent);
  const { unmount } = show();
  await screen.findByText('הלילה שלך');
  expect(order()[0]).toBe('הלילות שלי');
  fireEvent.click(screen.getByText('למדידת הלילה'));
  expect(order()[0]).toBe('שעונים מעוררים');
  unmount();

  vi.setSystemTime(new Date('2026-03-03T22:00:00+02:00'));
  show();
  await screen.findByText('הלילה שלך');
  expect(order()[0]).toBe('שעונים מעוררים');
});

test('a night that was slept at home keeps its hours abroad', async () => {
  show('America/New_York');
  await choose('full');
  expect(await screen.findAllByText(/23:28/)).not.toEqual([]);
});

test('the night that ended is told once, also when somebody looks at another day meanwhile', async () => {
  const announce = vi.spyOn(system, 'announce');
  const saved = { startedAt: 0, date: dateOf('full'), other: null };
  render(
    <TestApp app={{ store, today, tonight: { ...testApp().tonight, saved } }}>
      <SleepScreen />
    </TestApp>,
  );
  await vi.waitFor(() =>
    expect(announce).toHaveBeenCalledWith(expect.stringMatching(/^הלילה נשמר/)),
  );
  await choose('nap');
  await screen.findByText('המעקב היה קצר מדי לחישוב השינה.');
  await choose('full');
  await screen.findByText('יש אומדן שינה');
  expect(announce).toHaveBeenCalledOnce();
  announce.mockRestore();
});

test('a minute of the night is heard from the time that is typed', async () => {
  show();
  fireEvent.click(await screen.findByText('הצגת ההקלטות והקולות'));
  const field = await screen.findByLabelText('מאיזו שעה להשמיע?');
  const play = () => fireEvent.click(screen.getByText('השמעה מהשעה הזאת'));

  fireEvent.change(field, { target: { value: '1200' } });
  play();
  expect(await screen.findByText(/^השעה אינה בתוך מקטע הקלטה/)).toBeTruthy();

  fireEvent.change(field, { target: { value: '0312' } });
  expect(field).toHaveProperty('value', '03:12');
  play();
  const fourHours = { offsetSeconds: 4 * 3600 + 2 * 60, longestSeconds: 60 };
  await vi.waitFor(() =>
    expect(playNightAudio).toHaveBeenCalledWith(
      expect.any(String),
      expect.objectContaining(fourHours),
    ),
  );
});

test('a wrong night is deleted by a second press, with what was heard in it', async () => {
  show();
  await choose('full');
  await screen.findByText('הלילה שלך');
  const press = async () =>
    fireEvent.click(await screen.findByRole('button', { name: 'מחיקת הלילה' }));
  await press();
  await press();
  const date = dateOf('full');
  await vi.waitFor(async () => expect(await store.count('sleep_night', { date })).toBe(0));
  expect(await store.count('night_sound', { date })).toBe(0);
  expect(await store.count('sleep_night', { ownerId })).toBeGreaterThan(3);
});
