import type { ExerciseIntensity } from '@/catalogue';

/** Metabolic equivalents: energy use as a multiple of the body's use at rest. */
const MET_BY_INTENSITY = {
  light: 2.3,
  moderate: 3.8,
  vigorous: 5.5,
} as const satisfies Record<ExerciseIntensity, number>;

const REFERENCE_WEIGHT_KG = { low: 60, high: 95 };

type EffortEstimate = { lowKcal: number; highKcal: number; met: number; isEstimate: true };

/** To the nearest 5, or 10 from a hundred on, so that the range looks as rough as it is. */
function rounded(kcal: number): number {
  const unit = kcal >= 100 ? 10 : 5;
  return Math.max(unit, Math.round(kcal / unit) * unit);
}

/** The energy that a light and a heavy person use. Null if `minutes` is not a positive number. */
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

/** Adds up estimates; null if none is known. Not used by a screen yet. */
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
