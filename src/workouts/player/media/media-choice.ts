import type { ImageSourcePropType } from 'react-native';
import { EXERCISE_PHOTOGRAPHS } from '../../exercise-photographs';
import type { StudioAppearance } from '../../studio-appearance';

/** The key of a step in the tables of clips, posters and photographs. */
export const mediaKeyOf = (exerciseId: string, stepIndex: number) => `${exerciseId}#${stepIndex}`;

/** The step's photograph for the appearance. "neutral" has none. */
export function getRealisticExerciseImage(
  exerciseId: string,
  stepIndex: number,
  appearance: StudioAppearance,
): ImageSourcePropType | null {
  if (appearance === 'neutral') return null;
  return EXERCISE_PHOTOGRAPHS[mediaKeyOf(exerciseId, stepIndex)]?.[appearance] ?? null;
}

export const hasRealisticExerciseImage = (
  ...step: Parameters<typeof getRealisticExerciseImage>
): boolean => getRealisticExerciseImage(...step) !== null;

/** "illustration" is the poster, or the animated figure for steps without one. */
export type MediaMode = 'video' | 'photo' | 'illustration';

/** The mode to show. Without a choice of "video", a photograph is preferred if there is one. */
export function exerciseMediaMode(chosen: MediaMode | null, hasPhotograph: boolean): MediaMode {
  if (chosen === 'video') return 'video';
  if (hasPhotograph) return 'photo';
  return chosen === 'illustration' ? 'illustration' : 'video';
}
