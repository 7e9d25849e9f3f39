import { expect, test } from 'vitest';
import { addDays } from '@/store/days';
import { observationText, suggestionText } from './screen/wording';
import { nextSuggestion, smokingObservations } from './smoking-observations';
import { summarizeSmoking } from './smoking-summary';

const FIRST = '2026-03-01';

/** Each day is a list of times such as "8:00 9:30", "free" for a marked day, or empty if unknown. */
function summaryOf(days: readonly string[]) {
  const dates = days.map((_, index) => addDays(FIRST, index));
  const entries = days.flatMap((day, index) =>
    (day.match(/\d+:\d+/g) ?? []).map((time) => {
      const [hour = 0, minute = 0] = time.split(':').map(Number);
      const date = dates[index] ?? '';
      const minuteOfDay = hour * 60 + minute;
      return {
        id: `${date} ${time}`,
        note: null,
        date,
        minuteOfDay,
        at: new Date(Date.parse(date) + minuteOfDay * 60_000).toISOString(),
      };
    }),
  );
  const free = dates.flatMap((date, index) => (days[index] === 'free' ? [{ date }] : []));
  return summarizeSmoking(entries, dates, free, dates.at(-1));
}

test('a day without entries is unknown and not smoke-free', () => {
  const summary = summaryOf(['8:00 9:30 9:30', '', 'free', '10:00', '']);
  expect(summary).toMatchObject({
    days: [{ count: 3 }, { known: false }, { count: 0, known: true }, { count: 1 }, { count: 0 }],
    today: null,
    knownDays: 3,
    smokeFreeDays: 1,
    total: 4,
    unknownDays: 2,
    gaps: { averageMinutes: 45, longestMinutes: 90, longestOn: FIRST },
    averageFirstMinute: 540,
  });
  expect(summary.dailyAverage).toBeCloseTo(4 / 3);
  expect(summaryOf(['8:00', 'free']).today).toBe(0);
});

const MANY = '8:00 8:10 8:20 8:30 9:00 9:10 9:20 9:30 20:00';

test.each([
  { days: ['8:00', 'free'], says: ['יש 2 ימים שנרשמו. משלושה ימים כבר אפשר לראות דפוס.'] },
  { days: ['free', 'free', 'free'], says: ['סימנת 3 ימים בלי עישון.'] },
  {
    days: ['8:00 10:30', '7:40', '9:00 12:40'],
    says: [
      'בממוצע עוברות 185 דקות בין סיגריה לסיגריה.',
      'המרווח הארוך ביותר שנמדד היה 220 דקות.',
      'הסיגריה הראשונה שלך בדרך כלל בסביבות 08:13.',
    ],
  },
  {
    days: ['8:00 8:01', '9:00', 'free'],
    says: [
      'בממוצע עוברת דקה אחת בין סיגריה לסיגריה.',
      'המרווח הארוך ביותר שנמדד היה דקה אחת.',
      'הסיגריה הראשונה שלך בדרך כלל בסביבות 08:30.',
      'סימנת יום אחד בלי עישון.',
    ],
  },
])('the observations about $days', ({ days, says }) => {
  const seen = smokingObservations(summaryOf(days), summaryOf([]));
  const texts = seen.map((one) => observationText(one).replace(/[\u2066\u2069]/g, ''));
  expect(texts).toEqual(says);
});

test.each([
  { when: 'nine are too few', days: [MANY, 'free', 'free'], hour: undefined },
  { when: 'two hours lead together', days: [MANY, '20:00', 'free'], hour: 8 },
  {
    when: 'most are smoked in it and the hours beside it',
    days: ['7:50 8:00 8:20 8:40 9:10 9:30', '13:00 18:00', '16:00 22:00'],
    hour: 8,
  },
  {
    when: 'one of the hours beside it is before midnight',
    days: ['23:10 23:40 0:00 0:20 0:40 1:10', '13:00 18:00', '9:00 16:00'],
    hour: 0,
  },
  {
    when: 'most are smoked at other times',
    days: [MANY, '10:00 12:00 14:00 16:00 18:00 22:00 23:00', 'free'],
    hour: undefined,
  },
  {
    when: 'they lie apart',
    days: ['8:00 8:10 8:20 8:30 8:40', '20:00 20:10 20:20 20:30 20:40', 'free'],
    hour: undefined,
  },
])('the peak begins at hour $hour when $when', ({ days, hour }) => {
  const seen = smokingObservations(summaryOf(days), summaryOf([]));
  expect(seen.find(({ key }) => key === 'peakWindow')?.values?.from).toBe(hour);
});

test.each([
  { before: 10, after: 10.4, says: 'הממוצע דומה לטווח הקודם.' },
  { before: 5, after: 5.5, says: 'בטווח הזה יש בממוצע 1 יותר ליום מאשר בטווח הקודם.' },
  { before: 8, after: 6, says: 'בטווח הזה יש בממוצע 2 פחות ליום מאשר בטווח הקודם.' },
])('the trend from $before to $after a day', ({ before, after, says }) => {
  const average = (dailyAverage: number) => ({
    ...summaryOf(['free', 'free', 'free']),
    dailyAverage,
  });
  const seen = smokingObservations(average(after), average(before)).at(-1);
  expect(seen && observationText(seen)).toBe(says);
});

test.each([
  { days: [''], key: undefined },
  { days: ['9:00', 'free'], key: 'markSmokeFree' },
  { days: [MANY, '8:40', 'free'], key: 'trimPeak' },
  { days: ['8:00 8:30', '7:00', '8:00'], key: 'delayFirst' },
  { days: ['8:00 8:30', '8:00', '8:00'], key: 'stretchGap' },
  { days: ['8:00 9:00', '8:00', '8:00'], key: 'oneFewer' },
  { days: [MANY, '8:40', 'free', '', 'free', ''], key: undefined },
])('after $days it suggests $key', ({ days, key }) => {
  const suggestion = nextSuggestion(summaryOf(days));
  expect(suggestion?.key).toBe(key);
  if (suggestion) expect(suggestionText(suggestion)).not.toMatch(/[{}]/);
});
