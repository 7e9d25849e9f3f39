import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import type { Exercise } from '@/catalogue';
import { motionFor } from '@/figure/motions';
import { he } from '@/i18n/he';
import { Card, Stack, space, Txt } from '@/ui';
import type { StudioAppearance } from '../../studio-appearance';
import { ExerciseGuide } from '../guide/exercise-guide';
import { exerciseGuide } from '../guide/step-guide';
import { ExerciseStepNavigator } from '../guide/step-navigator';
import { ExerciseMedia } from '../media/exercise-media';

type PreviewCardProps = { exercise: Exercise; appearance: StudioAppearance };

/** Browses the steps before the workout begins, without changing the workout. */
export function PreviewCard({ exercise, appearance }: PreviewCardProps) {
  const { common, workoutEditorial, workoutGuide, workoutStudio } = he;
  const { width } = useWindowDimensions();
  const isFocused = useIsFocused();
  const [selected, select] = useState(exercise.steps[0]?.index ?? 0);
  const guide = exerciseGuide(exercise, selected);
  if (!guide) return null;
  const { step, position, total } = guide;
  return (
    <Card>
      <Stack gap={space.lg}>
        <Stack gap={space.xs}>
          <Txt variant="h3" weight="bold">
            {workoutEditorial.previewTitle}
          </Txt>
          <Txt variant="bodySm" tone="muted">
            {workoutGuide.previewHint}
          </Txt>
        </Stack>
        <ExerciseStepNavigator
          preview
          {...{ exercise, appearance }}
          selectedStepIndex={selected}
          onSelect={select}
        />
        <Stack gap={space.xs}>
          <Txt variant="caption" tone="muted" aria-live="polite">
            {`${workoutGuide.previewOnly} · ${position + 1} ${common.of} ${total}`}
          </Txt>
          <Txt variant="h2" weight="bold">
            {step.title}
          </Txt>
        </Stack>
        <ExerciseMedia
          exerciseId={exercise.id}
          stepIndex={step.index}
          motion={motionFor(exercise.id, step.index)}
          paused={!isFocused}
          size={Math.min(340, width - 88)}
          accessibilityLabel={`${workoutStudio.previewStep}: ${step.instruction}`}
          appearance={appearance}
        />
        <ExerciseGuide guide={guide} />
      </Stack>
    </Card>
  );
}
