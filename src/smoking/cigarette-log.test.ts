import { beforeEach, describe, expect, test, vi } from 'vitest';
import { loadHabitOverview } from '@/insights/habit-overview';
import { addDays } from '@/store/days';
import { stores, type TestStore } from '@/testing/stores';
import {
  deleteCigarette,
  getCigarettes,
  logCigarette,
  readSmokingToday,
  setSmokeFree,
  todaySmokingCount,
} from './cigarette-log';
import { readSmokingHistory } from './smoking-history';

const timezone = 'Asia/Jerusalem';
const today = '2026-03-10';
const dana = { ownerId: 'dana', timezone };
const at = (time: string) => new Date(`${time}+02:00`);

const week = (count: number) => Array.from({ length: 7 }, () => count);
const FLAT = { key: 'trendFlat' };
const less = (delta: number) => ({ key: 'trendDown', values: { delta } });

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: at('2026-03-10T12:00') });
});
describe.each(stores)('cigarettes in the $backend store', ({ emptyStore }) => {
  const wakeUp = (store: TestStore, dates: readonly string[], time = '07:00') =>
    store.upsertMany(
      'sleep_night',
      dates.map((date) => ({
        id: date,
        ownerId: 'dana',
        date,
        source: 'manual',
        wokeAt: at(`${date}T${time}`).toISOString(),
        timezone,
      })),
    );
  /** A store with a wake time of 07:00 on these days. */
  const storeWithWakes = async (...dates: string[]): Promise<TestStore> => {
    const store = await emptyStore();
    await wakeUp(store, dates);
    return store;
  };
  const mark = (store: TestStore, date: string, marked = true) =>
    setSmokeFree(store, { ownerId: 'dana', date, marked });

  test.each([
    { smoked: '2026-03-10T06:59', date: '2026-03-09', minuteOfDay: 419 },
    { smoked: '2026-03-10T07:00', date: '2026-03-10', minuteOfDay: 420 },
    { smoked: '2026-03-08T03:00', date: '2026-03-07', minuteOfDay: 180 },
    { nights: [], smoked: '2026-03-10T00:20', date: '2026-03-10', minuteOfDay: 20 },
    // An instant in the future is replaced by the current one.
    { smoked: '2026-03-10T12:01', date: '2026-03-10', minuteOfDay: 720 },
  ])('one at $smoked counts for $date', async (row) => {
    const { smoked, date, minuteOfDay, nights = ['2026-03-09', '2026-03-10'] } = row;
    const store = await storeWithWakes(...nights);
    await logCigarette(store, { ...dana, at: at(smoked) });
    expect(await getCigarettes(store, 'dana', date, date)).toMatchObject([{ minuteOfDay }]);
  });

  test('only a day without cigarettes can be smoke-free, and deleted ones do not count', async () => {
    const store = await emptyStore();
    expect(await mark(store, '2026-03-10')).toBe('marked');
    const readToday = async () =>
      (await readSmokingHistory(store, 'dana', today, 7, { timeZone: timezone })).summary.days.at(
        -1,
      );
    const { id } = await logCigarette(store, dana);
    expect(await readToday()).toMatchObject({ count: 1 });
    expect(await mark(store, '2026-03-10')).toBe('has-entries');

    await deleteCigarette(store, 'noa', id);
    expect(await todaySmokingCount(store, 'dana', timezone)).toBe(1);
    await deleteCigarette(store, 'dana', id);
    expect(await todaySmokingCount(store, 'dana', timezone)).toBe(0);
    // Logging the cigarette has removed the mark.
    expect(await readToday()).toMatchObject({ count: 0, known: false });
    expect(await mark(store, '2026-03-10')).toBe('marked');
    expect(await mark(store, '2026-03-10', false)).toBe('unmarked');
    expect(await store.all('smoke_free_day')).toEqual([]);
  });

  test("the morning's first one, logged before the wake-up, leaves yesterday's smoke-free mark", async () => {
    const store = await storeWithWakes('2026-03-08');
    await mark(store, '2026-03-09');
    await logCigarette(store, { ...dana, at: at('2026-03-10T06:50') });
    expect(await store.all('smoke_free_day')).toMatchObject([{ date: '2026-03-09' }]);
  });

  test('a smoke-free day stays one after days of getting up late', async () => {
    const store = await storeWithWakes('2026-02-27', '2026-02-28');
    await mark(store, '2026-03-01');
    await logCigarette(store, { ...dana, at: at('2026-03-02T07:30') });
    await wakeUp(store, ['2026-03-04', '2026-03-05', '2026-03-06', '2026-03-07'], '10:00');

    const { summary } = await readSmokingHistory(store, 'dana', today, 30, { timeZone: timezone });
    const { smokingDays } = await loadHabitOverview(store, 'dana', ['2026-03-01', '2026-03-02']);
    expect(summary.days.slice(-10, -8).map(({ count, known }) => known && count)).toEqual([0, 1]);
    expect(smokingDays.map(({ value }) => value)).toEqual([0, 1]);
  });

  test('a journey moves no cigarette to another day', async () => {
    const store = await storeWithWakes('2026-03-09');
    await logCigarette(store, { ...dana, timezone: 'Asia/Bangkok', at: at('2026-03-10T04:00') });
    expect(await todaySmokingCount(store, 'dana', timezone)).toBe(1);
  });

  test.each([
    { nights: [], until: '2026-03-11T00:00' },
    { nights: ['2026-03-10'], until: '2026-03-11T07:00' },
  ])('after the nights $nights the next day begins at $until', async ({ nights, until }) => {
    const store = await storeWithWakes(...nights);
    expect((await readSmokingToday(store, 'dana', timezone)).until).toEqual(at(until));
  });

  // The numbers of each day up to today; 0 is a day that was marked as smoke-free.
  test.each([
    { when: 'only today has fewer yet', smoked: [...week(5), ...week(5), 1], trend: FLAT },
    { when: 'all week had fewer', smoked: [...week(5), ...week(1), 1], trend: less(4) },
    { when: 'the log began in an evening', smoked: [1, 5, 5, 5, ...week(5), 5], trend: FLAT },
    { when: 'it began with a smoke-free day', smoked: [0, 2, 5, 5, ...week(2), 2], trend: less(1) },
    {
      when: 'it began before both periods',
      smoked: [5, 12, ...week(5).slice(1), ...week(5), 5],
      trend: less(1),
    },
  ])('compares whole days: $when', async ({ smoked, trend }) => {
    const store = await emptyStore();
    for (const [index, count] of smoked.entries()) {
      const date = addDays(today, index + 1 - smoked.length);
      if (count === 0) await mark(store, date);
      for (let minute = 10; minute < 10 + count; minute += 1) {
        await logCigarette(store, { ...dana, at: at(`${date}T08:${minute}`) });
      }
    }
    const { summary, observations } = await readSmokingHistory(store, 'dana', today, 7, {
      timeZone: timezone,
    });
    expect(summary).toMatchObject({ knownDays: 7, today: smoked.at(-1) });
    expect(observations.at(-1)).toEqual(trend);
  });
});
