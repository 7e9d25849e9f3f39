import type { ImageSourcePropType } from 'react-native';
import { EXERCISE_PHOTOGRAPHS } from '../../exercise-photographs';
import type { StudioAppearance } from '../../studio-appearance';

/** Names one step of one workout wherever there are pictures of it. */
export const mediaKeyOf = (exerciseId: string, stepIndex: number) => `${exerciseId}#${stepIndex}`;

/** A photograph of the step, if there is one of such a person: an empty studio shows none. */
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

/** "illustration" is a still picture, or the drawn instructor where there is none. */
export type MediaMode = 'video' | 'photo' | 'illustration';

/** What is shown of a step, by what the person chose. A photograph comes before a drawing. */
export function exerciseMediaMode(chosen: MediaMode | null, hasPhotograph: boolean): MediaMode {
  if (chosen === 'video') return 'video';
  if (hasPhotograph) return 'photo';
  return chosen === 'illustration' ? 'illustration' : 'video';
}
