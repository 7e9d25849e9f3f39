import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { compareInsightPeriods } from './compare-periods';
import { stepsAdvice } from './steps-advice';

const { insightStepsLessAction, insightStepsMoreAction, insightStepsSteadyAction } = he.uxRefresh;

const week = (value: number, days = 7) =>
  Array.from({ length: days }, (_, day) => ({ date: `2026-03-0${day + 1}`, value }));

test.each([
  {
    who: 'a runner after a quieter week',
    before: 21_000,
    now: 16_000,
    advice: insightStepsSteadyAction,
  },
  { who: 'somebody with a step less', before: 5001, now: 5000, advice: insightStepsSteadyAction },
  { who: 'a phone that lies at home', before: 56, now: 49, advice: insightStepsSteadyAction },
  { who: 'a mother with a newborn', before: 7000, now: 1900, advice: insightStepsLessAction },
  { who: 'somebody who walks more again', before: 2000, now: 4000, advice: insightStepsMoreAction },
])('the advice to $who is true', ({ before, now, advice }) => {
  expect(stepsAdvice(compareInsightPeriods(week(now), week(before)), 8000)).toBe(advice);
});
