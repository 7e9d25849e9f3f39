import type { DateKey } from '@/store/days';
import type { InsightDay } from './insight-days';

type MeasuredDay = { date: DateKey; value: number };

type StepGoalEvidence = {
  measuredDays: number;
  /** Null without a goal. */
  goalDays: number | null;
  /** The first one if several are equal. */
  mostActiveDay: MeasuredDay | null;
};

/** Compares all days with the current goal, since the goals of past days are not stored. */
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
