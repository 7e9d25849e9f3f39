/*
 * Turns a day's plan and the evidence for it into a score from 0 to 100, and sums up several such
 * days. scoreDay builds one component per planned item, drops those that do not apply, and settles
 * on a state: rest, no plan, pending or scored. A component with an unknown ratio keeps the day
 * pending, so missing data is not mistaken for zero. The functions after it work on finished day
 * scores and hold no state.
 */
import type { DateKey } from './days';
import { mean } from './mean';
import type { PlanHabit } from './tables/day-plans';

/** Sent with every uploaded day, so that scores of different rule sets are not compared. */
export const SCORING_RULESET_VERSION = 'league-2026.09-pilot';

/**
 * The default weights make up 50 + 30 + 2 × 10 = 100. scoreDay itself reads just the persistence
 * threshold from here; the weights it applies come from the plan.
 */
export const DEFAULT_SCORING_CONFIG = {
  version: SCORING_RULESET_VERSION,
  weights: { movement: 50, workout: 30, habit: 10 },
  habitCount: 2,
  /** The score from which a day counts toward persistence. */
  persistenceThreshold: 60,
  minValidDays: 3,
  minCoverage: 0.8,
};

/** The score of a day on which the whole plan was done. */
const MAX_SCORE = 100;

export type ScoringConfig = typeof DEFAULT_SCORING_CONFIG;

type EvidenceStatus = 'measured' | 'pending' | 'missing';

/**
 * An absent movement or workout means that it was not planned, and it gets no component. Weights
 * are relative, since the score divides by the sum of those that apply.
 */
export type DayPlan = {
  date: DateKey;
  planVersionId: string;
  restDay: boolean;
  movement?: { metric: string; target: number; weight: number };
  workout?: { plannedUnits: number; weight: number; workoutId?: string };
  habits: readonly PlanHabit[];
};

export type MovementEvidence = {
  metric: string;
  value: number;
  status: EvidenceStatus;
  sources?: string[];
};

export type WorkoutEvidence = {
  completedUnits: number;
  confirmed: boolean;
  status: EvidenceStatus;
  /**
   * False if the session was a different one than planned; the workout then leaves the score
   * instead of lowering it.
   */
  planned: boolean;
  sessionId?: string;
};

export type HabitEvidence = { id: string; done: boolean; status: EvidenceStatus };

/**
 * Must carry the same date as the plan. Habits are matched by id, so their order is free, and
 * entries for habits outside the plan are ignored.
 */
export type DayEvidence = {
  date: DateKey;
  movement?: MovementEvidence;
  workout?: WorkoutEvidence;
  habits: readonly HabitEvidence[];
};

export type ScoreComponent = {
  key: string;
  kind: 'movement' | 'workout' | 'habit';
  weight: number;
  /** From 0 to 1; null while it is unknown. */
  ratio: number | null;
  status: EvidenceStatus;
  /** Whether it counts toward the score. */
  applied: boolean;
  achieved?: number;
  target?: number;
  /**
   * Explains why the ratio is null. The note of the first open component becomes the reasonKey of
   * a pending day.
   */
  noteKey?: string;
};

export type DayScore = {
  date: DateKey;
  state: 'scored' | 'pending' | 'rest' | 'no-plan';
  /**
   * Null in every state but "scored", so that an unscored day cannot pass for one with 0 points.
   */
  score: number | null;
  components: ScoreComponent[];
  /**
   * The sum of the weights that count. It is filled in for pending days as well, but 0 for rest
   * days and days without a plan.
   */
  weightApplied: number;
  weightedSum: number;
  reasonKey: string;
  planVersionId: string;
  persistenceDay: boolean;
};

/** Capped at 1, so that exceeding a target does not make up for others. */
function ratioOf(value: number, target: number): number {
  // Written as a negation so that a NaN target is caught along with zero and negative ones, before
  // the division.
  if (!(target > 0) || !Number.isFinite(value) || value <= 0) return 0;
  return Math.min(1, value / target);
}

/** Two decimals. The epsilon corrects halves that binary fractions store too low, such as 1.005. */
export function round2(value: number): number {
  return Math.round((value + Number.EPSILON) * 100) / 100;
}

/** Not used yet. */
export const __internals = { round2, ratioOf };

function movementComponent(
  plan: NonNullable<DayPlan['movement']>,
  evidence: MovementEvidence | undefined,
): ScoreComponent {
  const { weight, target } = plan;
  const component = { key: 'movement', kind: 'movement', weight, target, applied: true } as const;
  // Comes before the status check: 6000 measured as distance says nothing about a target in steps,
  // so the value is discarded however well it was measured.
  if (evidence && evidence.metric !== plan.metric) {
    const noteKey = 'score.note.movementMetricMismatch';
    return { ...component, ratio: null, status: 'missing', noteKey };
  }
  if (evidence?.status === 'measured') {
    const ratio = ratioOf(evidence.value, target);
    return { ...component, ratio, status: 'measured', achieved: evidence.value };
  }
  // No evidence at all counts as pending, while evidence marked missing keeps that status. Both
  // leave the ratio null and the day open.
  const status = evidence?.status ?? 'pending';
  return { ...component, ratio: null, status, noteKey: 'score.note.movementPending' };
}

function workoutComponent(
  plan: NonNullable<DayPlan['workout']>,
  evidence: WorkoutEvidence | undefined,
): ScoreComponent {
  const { weight, plannedUnits: target } = plan;
  const component = { key: 'workout', kind: 'workout', weight, target, applied: true } as const;
  if (!evidence) {
    const noteKey = 'score.note.workoutPending';
    return { ...component, ratio: null, status: 'pending', noteKey };
  }
  const { status, confirmed, completedUnits, planned } = evidence;
  // Checked before status and confirmation, so an unplanned session cannot hold the day open. With
  // weights of 50, 30, 10 and 10, the score is then taken out of 70.
  if (!planned) {
    const noteKey = 'score.note.workoutUnplanned';
    return { ...component, ratio: null, status, applied: false, noteKey };
  }
  if (status === 'measured' && confirmed) {
    const ratio = ratioOf(completedUnits, target);
    return { ...component, ratio, status, achieved: completedUnits };
  }
  // A measured but unconfirmed session is reported as pending, because its units do not count
  // until it is confirmed. A missing confirmation also decides the note, whatever the status is.
  return {
    ...component,
    ratio: null,
    status: status === 'measured' ? 'pending' : status,
    noteKey: confirmed ? 'score.note.workoutPending' : 'score.note.workoutUnconfirmed',
  };
}

function habitComponent(
  { id, weight }: PlanHabit,
  evidence: HabitEvidence | undefined,
): ScoreComponent {
  const component = { key: `habit:${id}`, kind: 'habit', weight, applied: true } as const;
  // A habit is all or nothing. Measured as not done gives 0 and lowers the score; not measured
  // gives null and leaves the day open.
  if (evidence?.status === 'measured') {
    return { ...component, ratio: evidence.done ? 1 : 0, status: 'measured' };
  }
  const status = evidence?.status ?? 'pending';
  return { ...component, ratio: null, status, noteKey: 'score.note.habitPending' };
}

const sumOf = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0);

export function scoreDay(
  plan: DayPlan,
  evidence: DayEvidence,
  config: ScoringConfig = DEFAULT_SCORING_CONFIG,
): DayScore {
  // Evidence of another day would yield a plausible but false score, so a mismatch throws.
  if (plan.date !== evidence.date) {
    throw new RangeError(`אי התאמה בין תאריך התוכנית ${plan.date} לתאריך הראיות ${evidence.date}`);
  }
  // The order matters: with several open components, the first one gives the reason, movement
  // before workout before habits.
  const components = [
    ...(plan.movement ? [movementComponent(plan.movement, evidence.movement)] : []),
    ...(plan.workout ? [workoutComponent(plan.workout, evidence.workout)] : []),
    ...plan.habits.map((habit) =>
      habitComponent(
        habit,
        evidence.habits.find(({ id }) => id === habit.id),
      ),
    ),
  ];
  const applied = components.filter((component) => component.applied);
  const weightApplied = sumOf(applied.map(({ weight }) => weight));
  // Shared by all results. The later spreads override what differs, and the components stay
  // attached even when there is no score.
  const unscored = {
    date: plan.date,
    planVersionId: plan.planVersionId,
    components,
    score: null,
    weightApplied: 0,
    weightedSum: 0,
  };

  // Decided before the evidence is looked at, so a rest day counts toward persistence even with
  // open components or an empty plan.
  if (plan.restDay) {
    const reasonKey = 'score.reason.restDay';
    return { ...unscored, state: 'rest', reasonKey, persistenceDay: true };
  }
  // Also reached if the plan holds nothing but a workout and another one was done, since that
  // component does not apply.
  if (applied.length === 0) {
    const reasonKey = 'score.reason.noPlan';
    return { ...unscored, state: 'no-plan', reasonKey, persistenceDay: false };
  }
  const open = applied.find(({ ratio }) => ratio === null);
  if (open) {
    const reasonKey = open.noteKey ?? 'score.reason.pending';
    return { ...unscored, state: 'pending', weightApplied, reasonKey, persistenceDay: false };
  }
  // No ratio is null at this point; the fallback merely satisfies the type.
  const weightedSum = sumOf(applied.map(({ weight, ratio }) => weight * (ratio ?? 0)));
  // Calculated from the unrounded sum: 100 × 37.5 / 70 becomes 53.57. The threshold is compared
  // with the rounded score, so 59.996 counts as 60.
  const score = round2((MAX_SCORE * weightedSum) / weightApplied);
  return {
    ...unscored,
    state: 'scored',
    score,
    weightApplied,
    weightedSum: round2(weightedSum),
    reasonKey: 'score.reason.scored',
    persistenceDay: score >= config.persistenceThreshold,
  };
}

/** The unrounded average of the scored days; null if there are none. */
export function averageScore(days: readonly Pick<DayScore, 'state' | 'score'>[]): {
  average: number | null;
  scoredDays: number;
} {
  const scores = days.flatMap(({ state, score }) =>
    state === 'scored' && score !== null ? [score] : [],
  );
  return { average: mean(scores), scoredDays: scores.length };
}

/**
 * Consecutive days up to the last one. Rest days neither count nor break the streak. Not used by a
 * screen yet.
 */
export function persistenceStreak(scores: readonly DayScore[]): number {
  // Expects the days from oldest to newest. The filter returns a new array, so reversing it in
  // place leaves the caller's list alone.
  const days = scores.filter(({ state }) => state !== 'rest').reverse();
  const end = days.findIndex(({ persistenceDay }) => !persistenceDay);
  // No failing day found means that the streak spans all remaining days, or 0 for an empty list.
  return end < 0 ? days.length : end;
}

/**
 * Leaves out rest days, although their flag is set, so it can be lower than the done count of
 * persistenceDays.
 */
export function persistenceTotal(scores: readonly DayScore[]): number {
  return scores.filter(({ state, persistenceDay }) => state === 'scored' && persistenceDay).length;
}

/**
 * Rest days count on both sides here: good, rest, good gives 3 of 3. Pending days count as planned
 * but not as done.
 */
export function persistenceDays(scores: readonly DayScore[]): { done: number; outOf: number } {
  const planned = scores.filter(({ state }) => state !== 'no-plan');
  const done = planned.filter(({ persistenceDay }) => persistenceDay).length;
  return { done, outOf: planned.length };
}

/**
 * "pending" or "missing" if that keeps the day from being scored, else "measured". Not used by a screen
 * yet.
 */
export function dayEvidenceStatus({ state, components }: DayScore): EvidenceStatus {
  if (state === 'scored') return 'measured';
  // Components that do not apply are skipped, as an unplanned workout has a null ratio without
  // holding the day open.
  const open = components.filter(({ applied, ratio }) => applied && ratio === null);
  const isOpen = (wanted: EvidenceStatus) => open.some(({ status }) => status === wanted);
  // Pending wins over missing if both occur.
  if (isOpen('pending')) return 'pending';
  return isOpen('missing') ? 'missing' : 'measured';
}
