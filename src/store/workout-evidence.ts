import type { WorkoutSessionRow } from './tables/workouts';

type Done = Pick<WorkoutSessionRow, 'completedUnits'>;

/** A workout that was only tried counts nowhere. */
export const hasDoneSteps = ({ completedUnits }: Done): boolean => completedUnits > 0;

/**
 * The workout that the day is judged by: the day's own, whatever else was done. Who did only others
 * is judged by the longest of them.
 */
export function workoutThatCounts<Session extends Done & Pick<WorkoutSessionRow, 'planned'>>(
  sessions: readonly Session[],
): Session | undefined {
  const byWeight = (one: Session, other: Session) =>
    other.planned - one.planned || other.completedUnits - one.completedUnits;
  return sessions.filter(hasDoneSteps).sort(byWeight)[0];
}
