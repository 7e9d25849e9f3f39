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
 * Shows a step as a clip, a photograph or a drawing, with a switch between them. `children` are
 * placed right below the picture.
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
  const [chosen, setChosen] = useState<{ scope: string; mode: MediaMode } | null>(null);
  const [failedPhotograph, setFailedPhotograph] = useState<string | null>(null);
  const key = mediaKeyOf(exerciseId, stepIndex);
  const photographKey = `${key}:${appearance}`;
  const photograph = getRealisticExerciseImage(exerciseId, stepIndex, appearance);
  if (!motion && !photograph) return children;

  const scope = `${exerciseId}:${appearance}`;
  const hasPhotograph = photograph !== null;
  const mode = exerciseMediaMode(chosen?.scope === scope ? chosen.mode : null, hasPhotograph);
  const hasPhotographFailed = failedPhotograph === photographKey;
  const labels: Record<MediaMode, string> = {
    photo: exercisePhotograph.photo,
    video: hasPhotograph ? exercisePhotograph.movement : exerciseMedia.video,
    illustration: EXERCISE_POSTERS[key] ? exerciseMedia.stillImage : exerciseMedia.illustration,
  };
  // Right to left: the second option is shown at the left.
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
            setChosen({ scope, mode: next });
            // Choosing the photograph again retries one that failed to load.
            if (next === 'photo') setFailedPhotograph(null);
          }}
        />
      ) : null}
      <StepPicture
        key={key}
        {...{ mediaKey: key, appearance, motion, mode, paused, size, accessibilityLabel }}
        photograph={hasPhotographFailed ? null : photograph}
        onPhotographError={() => setFailedPhotograph(photographKey)}
      >
        {children}
      </StepPicture>
      {mode === 'photo' ? (
        <Txt variant="caption" tone="muted" align="center" testID="exercise-realistic-hint">
          {hasPhotographFailed ? exercisePhotograph.unavailable : exercisePhotograph.stillHint}
        </Txt>
      ) : null}
    </Stack>
  );
}
