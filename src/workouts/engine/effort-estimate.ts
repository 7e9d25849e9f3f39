import type { ExerciseIntensity, ExerciseStep } from '@/catalogue';

/** How many times what a body uses at rest. */
const MET_BY_INTENSITY = {
  light: 2.3,
  moderate: 3.8,
  vigorous: 5.5,
} as const satisfies Record<ExerciseIntensity, number>;

const REFERENCE_WEIGHT_KG = { low: 60, high: 95 };

type EffortEstimate = { lowKcal: number; highKcal: number };

/** To the nearest 5, or 10 from a hundred on: it is a rough range, and should look like one. */
function rounded(kcal: number): number {
  const unit = kcal >= 100 ? 10 : 5;
  return Math.max(unit, Math.round(kcal / unit) * unit);
}

/** A movement at the pace at which people are led. */
const REPETITION_SECONDS = 5;

/** For how long somebody moves in these steps; a workout lasts longer, with its rests. */
export function movingMinutes(
  steps: readonly Pick<ExerciseStep, 'seconds' | 'reps' | 'perSide'>[],
): number {
  const seconds = steps.map(
    ({ seconds, reps, perSide }) =>
      (seconds ?? (reps ?? 0) * REPETITION_SECONDS) * (perSide ? 2 : 1),
  );
  return seconds.reduce((sum, of) => sum + of, 0) / 60;
}

/** What a workout takes out of a light and out of a heavy person; null for one without a movement. */
export function estimateEffort(
  intensity: ExerciseIntensity,
  minutes: number,
): EffortEstimate | null {
  if (!(minutes > 0 && Number.isFinite(minutes))) return null;
  const kcalOf = (kg: number) =>
    rounded(((MET_BY_INTENSITY[intensity] * 3.5 * kg) / 200) * minutes);
  return { lowKcal: kcalOf(REFERENCE_WEIGHT_KG.low), highKcal: kcalOf(REFERENCE_WEIGHT_KG.high) };
}
