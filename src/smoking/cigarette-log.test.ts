import { beforeEach, describe, expect, test, vi } from 'vitest';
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

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: at('2026-03-10T12:00') });
});
describe.each(stores)('cigarettes in the $backend store', ({ emptyStore }) => {
  /** A store with a wake time of 07:00 on these days. */
  const storeWithWakes = async (...dates: string[]): Promise<TestStore> => {
    const store = await emptyStore();
    await store.upsertMany(
      'sleep_night',
      dates.map((date) => ({
        id: date,
        ownerId: 'dana',
        date,
        source: 'manual',
        wokeAt: at(`${date}T07:00`).toISOString(),
        timezone,
      })),
    );
    return store;
  };
  const mark = (store: TestStore, date: string, marked = true) =>
    setSmokeFree(store, { ownerId: 'dana', date, marked, timeZone: timezone });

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

  test('a wake time that is added later moves the night’s cigarettes to the day before', async () => {
    const store = await emptyStore();
    const { id } = await logCigarette(store, { ...dana, at: at('2026-03-09T22:00') });
    await logCigarette(store, { ...dana, at: at('2026-03-10T05:00') });
    vi.setSystemTime(at('2026-03-10T05:30'));
    expect(await todaySmokingCount(store, 'dana', timezone)).toBe(1);

    await store.upsert('sleep_night', {
      id: 'night',
      ownerId: 'dana',
      date: '2026-03-09',
      source: 'manual',
      wokeAt: at('2026-03-09T07:00').toISOString(),
    });
    expect(await todaySmokingCount(store, 'dana', timezone)).toBe(2);
    expect(await mark(store, '2026-03-09')).toBe('has-entries');
    const history = await readSmokingHistory(store, 'dana', today, 7, { timeZone: timezone });
    expect(history.today).toBe('2026-03-09');
    expect(history.todayRows).toHaveLength(2);
    expect(history.summary.days.at(-1)).toEqual({ date: '2026-03-09', count: 2, known: true });

    // Without a time zone, cigarettes count for the day under which they are stored.
    const stored = await readSmokingHistory(store, 'dana', today, 7);
    expect(stored.summary.days.at(-1)).toEqual({ date: today, count: 1, known: true });
    await deleteCigarette(store, 'dana', id);
    expect(await mark(store, '2026-03-09')).toBe('has-entries');
    const unclocked = { ownerId: 'dana', date: '2026-03-09', marked: true };
    expect(await setSmokeFree(store, unclocked)).toBe('marked');
  });

  test('the first one counts for today, although it was logged before the wake-up was stored', async () => {
    const store = await storeWithWakes('2026-03-08', '2026-03-09');
    await mark(store, '2026-03-09');
    vi.setSystemTime(at('2026-03-10T06:40'));
    await logCigarette(store, dana);
    const wokeAt = at('2026-03-10T06:30').toISOString();
    const night = { id: 'night', ownerId: 'dana', date: today, source: 'manual', wokeAt, timezone };
    await store.upsert('sleep_night', night);

    expect(await todaySmokingCount(store, 'dana', timezone)).toBe(1);
    expect(await mark(store, today)).toBe('has-entries');
    const { summary } = await readSmokingHistory(store, 'dana', today, 7, { timeZone: timezone });
    expect(summary.days.slice(-2)).toEqual([
      { date: '2026-03-09', count: 0, known: true },
      { date: today, count: 1, known: true },
    ]);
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

  test('compares a period with the one before it', async () => {
    const store = await emptyStore();
    for (const day of [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]) {
      const date = `2026-03-${String(day).padStart(2, '0')}`;
      // Until the third there were two a day.
      for (const hour of day > 3 ? ['10'] : ['10', '11']) {
        await logCigarette(store, { ...dana, at: at(`${date}T${hour}:00`) });
      }
    }
    const { summary, observations, rows } = await readSmokingHistory(store, 'dana', today, 7, {
      timeZone: timezone,
    });
    expect(summary).toMatchObject({ total: 7, dailyAverage: 1, today: 1 });
    expect(rows).toHaveLength(7);
    expect(observations.at(-1)).toEqual({ key: 'trendDown', values: { delta: 1 } });
  });
});
