import { expect, test } from 'vitest';
import { counted } from './counted';
import { fill } from './fill';
import { ltr } from './format';
import { he } from './he';

test.each([
  { count: 0, what: 'steps', is: '0 צעדים' },
  { count: 1, what: 'steps', is: 'צעד אחד' },
  { count: 8432, what: 'steps', is: '8,432 צעדים' },
  { count: 1, what: 'minutes', is: 'דקה אחת' },
  { count: 2, what: 'minutes', is: '2 דקות' },
] as const)('$count $what are "$is"', ({ count, what, is }) => {
  expect(counted(count, what)).toBe(is);
});

const { smoking, sleep, stepsDashboard, uxRefresh } = he;

test.each([
  { text: fill(smoking.obs.smokeFreeDays, { days: 1 }), is: 'סימנת יום אחד בלי עישון.' },
  { text: fill(smoking.obs.smokeFreeDays, { days: 11 }), is: 'סימנת 11 ימים בלי עישון.' },
  { text: fill(smoking.sinceLast, { minutes: ltr(1) }), is: 'עברה דקה אחת' },
  {
    text: fill(stepsDashboard.coverage, { measured: 1, total: 7 }),
    is: '1 מתוך 7 ימים עם נתון',
  },
  {
    text: fill(sleep.nightAcousticRhythmQuality, { minutes: '1' }),
    is: 'הקצב חושב בדקה שקטה אחת עם קול מחזורי יציב.',
  },
  {
    text: fill(uxRefresh.insightLoggedDays, { count: 1, total: 7 }),
    is: 'רישום ביום אחד מתוך 7 ימים',
  },
  { text: fill('{a} ו-{b}', { a: '{b}', b: 2 }), is: '{b} ו-2' },
])('the filled text is "$is"', ({ text, is }) => {
  expect(text).toBe(is);
});
