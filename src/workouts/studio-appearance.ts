/** Who the workout pictures show; "neutral" is an empty studio. */
export type StudioAppearance = 'female' | 'male' | 'neutral';

const isPerson = (value: unknown): value is 'female' | 'male' =>
  value === 'female' || value === 'male';

/** The owner's choice, or else the profile's sex; "neutral" unless it is the owner's own account. */
export function resolveStudioAppearance(
  chosen: unknown,
  physiologicalSex: unknown,
  isOwnAccount: boolean,
): StudioAppearance {
  if (!isOwnAccount) return 'neutral';
  return [chosen, physiologicalSex].find(isPerson) ?? 'neutral';
}
