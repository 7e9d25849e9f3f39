import { type PropsWithChildren, useState } from 'react';
import type { Motion } from '@/figure/motion';
import { he } from '@/i18n/he';
import { Segmented, Stack, space, Txt, useTheme } from '@/ui';
import { EXERCISE_CLIPS } from '../../exercise-clips';
import { EXERCISE_POSTERS } from '../../exercise-posters';
import type { StudioAppearance } from '../../studio-appearance';
import {
  exerciseMediaMode,
  getRealisticExerciseImage,
  type MediaMode,
  mediaKeyOf,
} from './media-choice';
import { StepPicture } from './step-picture';

type ExerciseMediaProps = PropsWithChildren<{
  exerciseId: string;
  stepIndex: number;
  motion: Motion | null;
  paused?: boolean;
  size?: number;
  accessibilityLabel: string;
  appearance?: StudioAppearance;
}>;

/**
 * What there is to see of a step: a clip, a photograph or a drawing, as the person prefers. What
 * explains the picture stands right below it, as children.
 */
export function ExerciseMedia({
  exerciseId,
  stepIndex,
  motion,
  paused = false,
  size = 264,
  accessibilityLabel,
  appearance = 'neutral',
  children,
}: ExerciseMediaProps) {
  const { exerciseMedia, exercisePhotograph, workoutStudio } = he;
  const { reduceMotion } = useTheme();
  const [chosen, choose] = useState<{ scope: string; mode: MediaMode } | null>(null);
  const [failedPhotograph, setFailedPhotograph] = useState<string | null>(null);
  const key = mediaKeyOf(exerciseId, stepIndex);
  const photographKey = `${key}:${appearance}`;
  const photograph = getRealisticExerciseImage(exerciseId, stepIndex, appearance);
  if (!motion && !photograph) return children;

  const scope = `${exerciseId}:${appearance}`;
  const hasPhotograph = photograph !== null;
  const mode = exerciseMediaMode(chosen?.scope === scope ? chosen.mode : null, hasPhotograph);
  const isPhotographLost = failedPhotograph === photographKey;
  const labels: Record<MediaMode, string> = {
    photo: exercisePhotograph.photo,
    video: hasPhotograph ? exercisePhotograph.movement : exerciseMedia.video,
    illustration: EXERCISE_POSTERS[key] ? exerciseMedia.stillImage : exerciseMedia.illustration,
  };
  // The first one of a pair at the left: a row begins at the right.
  const offered = hasPhotograph
    ? (['video', 'photo'] as const)
    : (['illustration', 'video'] as const);
  return (
    <Stack gap={space.sm}>
      {EXERCISE_CLIPS[key] && !reduceMotion ? (
        <Segmented
          accessibilityLabel={workoutStudio.previewStep}
          value={mode}
          options={offered.map((value) => ({
            value,
            label: labels[value],
            testID: `exercise-mode-${value}`,
          }))}
          onChange={(next) => {
            choose({ scope, mode: next });
            // Whoever asks for a photograph again wants another try.
            if (next === 'photo') setFailedPhotograph(null);
          }}
        />
      ) : null}
      <StepPicture
        key={key}
        {...{ mediaKey: key, appearance, motion, mode, paused, size, accessibilityLabel }}
        photograph={isPhotographLost ? null : photograph}
        onPhotographLost={() => setFailedPhotograph(photographKey)}
      >
        {children}
      </StepPicture>
      {mode === 'photo' ? (
        <Txt variant="caption" tone="muted" align="center" testID="exercise-realistic-hint">
          {isPhotographLost ? exercisePhotograph.unavailable : exercisePhotograph.stillHint}
        </Txt>
      ) : null}
    </Stack>
  );
}
