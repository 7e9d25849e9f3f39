/** Whom the workout pictures show; "neutral" is a studio without a person. */
export type StudioAppearance = 'female' | 'male' | 'neutral';

const isPerson = (value: unknown): value is 'female' | 'male' =>
  value === 'female' || value === 'male';

/** What a person chose, or their profile says, counts only while it is surely theirs. */
export function resolveStudioAppearance(
  chosen: unknown,
  physiologicalSex: unknown,
  isOwnAccount: boolean,
): StudioAppearance {
  if (!isOwnAccount) return 'neutral';
  return [chosen, physiologicalSex].find(isPerson) ?? 'neutral';
}
