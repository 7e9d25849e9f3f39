import type { DateKey } from '@/store/days';
import type { InsightDay } from './insight-days';

type MeasuredDay = { date: DateKey; value: number };

type StepGoalEvidence = {
  measuredDays: number;
  /** Null without a goal. */
  goalDays: number | null;
  /** Of equally active days, the first. */
  mostActiveDay: MeasuredDay | null;
};

/** Earlier goals are not kept for each day, so all days are held against the present one. */
export function stepGoalEvidence(days: readonly InsightDay[], goal: number): StepGoalEvidence {
  const measured = days.flatMap(({ date, value }) => (value === null ? [] : [{ date, value }]));
  return {
    measuredDays: measured.length,
    goalDays: goal > 0 ? measured.filter(({ value }) => value >= goal).length : null,
    mostActiveDay: measured.reduce<MeasuredDay | null>(
      (best, day) => (best && best.value >= day.value ? best : day),
      null,
    ),
  };
}
