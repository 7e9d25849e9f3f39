import { afterEach, expect, test, vi } from 'vitest';
import {
  formatClock,
  formatDate,
  formatDateRange,
  formatDateWithWeekday,
  formatDuration,
  formatHoursMinutes,
  formatNumber,
  formatPercent,
  formatRange,
  formatScreenTimeDuration,
  formatSigned,
  formatTenths,
  formatTimeOfDay,
  formatVolume,
  getStrings,
  isRtl,
  ltr,
  weekdayShort,
} from './format';
import { he } from './he';

afterEach(() => vi.unstubAllEnvs());

// Directional marks are invisible, so the expected texts spell them out: \u2066 … \u2069.
test.each([
  { what: 'grouping, and a half rounded up', text: formatNumber(1234.5), is: '1,235' },
  { what: 'decimals that are zero', text: formatNumber(7, 2), is: '7.00' },
  { what: 'a half at two decimals', text: formatNumber(0.125, 2), is: '0.13' },
  { what: 'a negative half, away from zero', text: formatNumber(-2.5), is: '\u200e-3' },
  { what: 'a negative zero', text: formatNumber(Math.round(-0.3)), is: '0' },

  { what: 'a percentage', text: formatPercent(0.456), is: '46%' },
  { what: 'nearly all', text: formatPercent(0.9979), is: '100%' },
  { what: 'a percentage without grouping', text: formatPercent(12.5), is: '1250%' },

  { what: 'a volume below a litre', text: formatVolume(999), is: '999 מ״ל' },
  { what: 'a volume that only rounds to a litre', text: formatVolume(999.6), is: '1,000 מ״ל' },
  { what: 'a litre', text: formatVolume(1000), is: '1.0 ליטר' },
  { what: 'litres', text: formatVolume(2500), is: '2.5 ליטר' },

  { what: 'no time at all', text: formatDuration(0), is: '0 דק׳' },
  { what: 'minutes', text: formatDuration(45), is: '45 דק׳' },
  { what: 'a whole hour', text: formatDuration(60), is: '1 ש׳' },
  { what: 'hours and minutes', text: formatDuration(135), is: '2 ש׳ 15 דק׳' },
  { what: 'an average just short of an hour', text: formatDuration(119.6), is: '2 ש׳' },
  { what: 'more than a day', text: formatDuration(1500), is: '25 ש׳' },

  { what: 'no screen time at all', text: formatScreenTimeDuration(0), is: '0 דקות' },
  { what: 'next to no time', text: formatScreenTimeDuration(0.4), is: 'פחות מדקה' },
  { what: 'a minute', text: formatScreenTimeDuration(1), is: 'דקה' },
  { what: 'nearly an hour in words', text: formatScreenTimeDuration(59.6), is: 'שעה' },
  { what: 'an hour and a minute', text: formatScreenTimeDuration(61), is: 'שעה ו-דקה' },
  {
    what: 'hours and minutes in words',
    text: formatScreenTimeDuration(125),
    is: '2 שעות ו-5 דקות',
  },
  { what: 'more than a day in words', text: formatScreenTimeDuration(1500), is: '25 שעות' },
  { what: 'time that is no number', text: formatScreenTimeDuration(Number.NaN), is: '0 דקות' },

  { what: 'a number with tenths', text: formatTenths(1234.46), is: '1,234.5' },
  { what: 'a number without tenths', text: formatTenths(12.04), is: '12' },

  { what: 'a countdown', text: formatClock(75), is: '01:15' },
  { what: 'a countdown that rounds into the next minute', text: formatClock(59.5), is: '01:00' },
  { what: 'a countdown that ran over', text: formatClock(-5), is: '00:00' },
  { what: 'a long countdown', text: formatClock(6000), is: '100:00' },

  { what: 'a night', text: formatHoursMinutes(424.6), is: '7:05' },
  { what: 'a night below nothing', text: formatHoursMinutes(-3.4), is: '0:00' },

  { what: 'a date', text: formatDate('2026-03-05'), is: '05.03.2026' },
  { what: 'a day', text: formatDateWithWeekday('2026-12-17'), is: 'יום ה׳, 17.12.2026' },
  {
    what: 'one day as a period',
    text: formatDateRange('2026-03-05', '2026-03-05'),
    is: '\u206605.03.2026–05.03.2026\u2069',
  },

  { what: 'an isolated time', text: ltr('07:00'), is: '\u206607:00\u2069' },
  { what: 'an isolated number, unformatted', text: ltr(1234), is: '\u20661234\u2069' },

  { what: 'no change', text: formatSigned(0), is: '\u20660\u2069' },
  { what: 'a rise too small to show', text: formatSigned(0.04), is: '\u2066+0\u2069' },
  { what: 'a fall', text: formatSigned(-1.25, 1), is: '\u2066\u22121.3\u2069' },

  { what: 'a range of one value', text: formatRange(5, 5), is: '5' },
  { what: 'a range', text: formatRange(5, 7), is: '\u20665–7\u2069' },
  { what: 'a range given backwards', text: formatRange(7, 5), is: '\u20667–5\u2069' },
])('$what is written $is', ({ text, is }) => {
  expect(text).toBe(is);
});

test.each(['Pacific/Kiritimati', 'Asia/Jerusalem', 'Pacific/Pago_Pago'])(
  'a day keeps its weekday on a device in %s',
  (zone) => {
    vi.stubEnv('TZ', zone);
    const week = ['01', '02', '03', '04', '05', '06', '07'].map((day) => `2026-03-${day}`);

    expect(week.map(weekdayShort)).toEqual(he.sleep.alarmDaysShort);
  },
);

test('the time of day is that of the device', () => {
  vi.stubEnv('TZ', 'Asia/Jerusalem');

  expect(formatTimeOfDay('2026-01-15T06:05:00.000Z')).toBe('08:05');
  expect(formatTimeOfDay(Date.parse('2026-07-15T06:05:00.000Z'))).toBe('09:05');
});

test('the time of day follows a new time zone, though Date still uses the old one', () => {
  vi.stubEnv('TZ', 'Asia/Jerusalem');
  const { resolvedOptions } = Intl.DateTimeFormat.prototype;
  const landed = vi
    .spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions')
    .mockImplementation(function (this: Intl.DateTimeFormat) {
      return { ...resolvedOptions.call(this), timeZone: 'America/New_York' };
    });

  expect(formatTimeOfDay('2026-01-15T06:05:00.000Z')).toBe('01:05');
  landed.mockRestore();
});

test.each(['he', 'en', 'fr', undefined])(
  'the texts for the language "%s" are Hebrew',
  (language) => {
    expect(getStrings(language)).toBe(he);
    expect(isRtl(language ?? '')).toBe(language === 'he');
  },
);
