import type { ExerciseIntensity } from '@/catalogue';

/** How many times what a body uses at rest. */
const MET_BY_INTENSITY = {
  light: 2.3,
  moderate: 3.8,
  vigorous: 5.5,
} as const satisfies Record<ExerciseIntensity, number>;

const REFERENCE_WEIGHT_KG = { low: 60, high: 95 };

type EffortEstimate = { lowKcal: number; highKcal: number; met: number; isEstimate: true };

/** To the nearest 5, or 10 from a hundred on: it is a rough range, and should look like one. */
function rounded(kcal: number): number {
  const unit = kcal >= 100 ? 10 : 5;
  return Math.max(unit, Math.round(kcal / unit) * unit);
}

/** What a workout takes out of a light and out of a heavy person; null for one without a length. */
export function estimateEffort(
  intensity: ExerciseIntensity,
  minutes: number,
): EffortEstimate | null {
  if (!(minutes > 0 && Number.isFinite(minutes))) return null;
  const met = MET_BY_INTENSITY[intensity];
  const kcalOf = (kg: number) => rounded(((met * 3.5 * kg) / 200) * minutes);
  return {
    lowKcal: kcalOf(REFERENCE_WEIGHT_KG.low),
    highKcal: kcalOf(REFERENCE_WEIGHT_KG.high),
    met,
    isEstimate: true,
  };
}

/** Of several workouts, as far as something can be told of them. */
export function sumEffort(estimates: readonly (EffortEstimate | null)[]): EffortEstimate | null {
  const known = estimates.filter((estimate) => estimate !== null);
  if (known.length === 0) return null;
  const sum = (read: (estimate: EffortEstimate) => number) =>
    known.reduce((total, estimate) => total + read(estimate), 0);
  return {
    lowKcal: rounded(sum(({ lowKcal }) => lowKcal)),
    highKcal: rounded(sum(({ highKcal }) => highKcal)),
    met: sum(({ met }) => met) / known.length,
    isEstimate: true,
  };
}
