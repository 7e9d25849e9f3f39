import { dequal } from 'dequal';
import { getDayScore, getWeekScores } from '@/store/day-scores';
import type { DateKey } from '@/store/days';
import { getActiveGoals } from '@/store/goals';
import { getHydration, type HydrationSummary } from '@/store/hydration';
import type { GoalVersionRow } from '@/store/rows';
import type { DayScore } from '@/store/scoring';
import type { Store } from '@/store/types';

export type DayData = {
  dayScore: DayScore;
  /** From Sunday until today. */
  weekScores: DayScore[];
  hydration: HydrationSummary;
  goals: GoalVersionRow[];
};

type DayOfOwner = {
  ownerId: string;
  today: DateKey;
  timeZone: string;
  stepsTarget: number;
  workoutId: string | null;
};

async function read(store: Store, day: DayOfOwner): Promise<DayData> {
  const { ownerId, today } = day;
  const options = { ...day, now: new Date() };
  const [weekScores, hydration, goals] = await Promise.all([
    getWeekScores(store, ownerId, today, options),
    getHydration(store, ownerId, today),
    getActiveGoals(store, ownerId),
  ]);
  // The week lacks today only when the phone's clock has just been set back.
  const dayScore =
    weekScores.find(({ date }) => date === today) ??
    (await getDayScore(store, ownerId, today, options));
  return { dayScore, weekScores, hydration, goals };
}

let ahead: { store: Store; day: DayOfOwner; data: Promise<DayData> } | null = null;

/** The first screen asks for this as soon as it is drawn: by then it has been read. */
export function readDayAhead(store: Store, day: DayOfOwner) {
  ahead = { store, day, data: read(store, day) };
  ahead.data.catch(() => undefined);
}

export function readDay(store: Store, day: DayOfOwner): Promise<DayData> {
  const begun = ahead;
  ahead = null;
  return begun?.store === store && dequal(begun.day, day) ? begun.data : read(store, day);
}
