// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { system } from '@/platform/system';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { TestApp, testApp } from '@/testing/app';
import type { NightKind } from '@/testing/night-plans';
import { sampleNights, storeNights } from '@/testing/sample-nights';
import { playNightAudio } from '../sound/screen/night-playback';
import { SleepScreen } from './sleep-screen';

vi.mock('../sound/screen/night-playback', () => ({ playNightAudio: vi.fn(async () => null) }));

const ownerId = 'owner-1';
const today = '2026-03-03';
const nights = sampleNights({ ownerId, today, timeZone: DEFAULT_TIMEZONE });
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
  fireEvent.click(await screen.findByRole('button', { name: new RegExp(`^${dateOf(kind)}`) }));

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

test.each([
  {
    kind: 'full',
    figures: ['שינה משוערת7:25', 'יעילות שינה94%', 'זמן עד ההירדמות18דקות', 'יקיצות1'],
  },
  {
    kind: 'onTheTable',
    figures: ['משך המעקב7:30', 'כיסוי החיישן100%', 'אין אומדן יעילות ללילה הזה'],
  },
] as const)('a night of the kind "$kind" has its figures', async ({ kind, figures }) => {
  const { container } = show();
  await choose(kind);
  const text = () => (container.textContent ?? '').replace(/[\u2066\u2069]/g, '');
  await vi.waitFor(() => expect(figures.filter((one) => !text().includes(one))).toEqual([]));
});

test('everything stands at the same place in the morning and in the evening', async () => {
  const parts = ['הלילות שלי', 'סיכום הלילה', 'שעונים מעוררים', 'קולות הלילה', 'הלילות לאורך זמן'];
  for (const hour of ['08', '22']) {
    vi.setSystemTime(new Date(`2026-03-03T${hour}:00:00+02:00`));
    const { unmount } = show();
    await screen.findByText('הלילות לאורך זמן');
    const headings = screen.getAllByRole('heading', { level: 3 }).map((one) => one.textContent);
    expect(headings.filter((heading) => parts.includes(heading ?? ''))).toEqual(parts);
    unmount();
  }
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
