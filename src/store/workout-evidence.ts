import type { WorkoutSessionRow } from './tables/workouts';

type Done = Pick<WorkoutSessionRow, 'completedUnits'>;

/** A session without a completed step does not count as a workout. */
export const hasDoneSteps = ({ completedUnits }: Done): boolean => completedUnits > 0;

/** The session that counts for a day: the planned workout if it was done, else the longest one. */
export function workoutThatCounts<Session extends Done & Pick<WorkoutSessionRow, 'planned'>>(
  sessions: readonly Session[],
): Session | undefined {
  const byWeight = (one: Session, other: Session) =>
    other.planned - one.planned || other.completedUnits - one.completedUnits;
  return sessions.filter(hasDoneSteps).sort(byWeight)[0];
}
