import type { Exercise, ExerciseStep } from '@/catalogue';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Row, Stack, space } from '@/ui';
import type { StudioAppearance } from '../../studio-appearance';
import { hasRealisticExerciseImage, mediaKeyOf } from '../media/media-choice';
import { PreviewChip, StepRow } from './step-buttons';

type ExerciseStepNavigatorProps = {
  exercise: Exercise;
  selectedStepIndex: number;
  /** Called with the `index` of the step. */
  onSelect: (stepIndex: number) => void;
  completedSteps?: readonly number[];
  skippedSteps?: readonly number[];
  disabled?: boolean;
  /** Chips for the intro, rather than the player's rows. */
  preview?: boolean;
  appearance: StudioAppearance;
  order?: readonly number[];
};

/** Lists the steps, to go to any of them. */
export function ExerciseStepNavigator({
  exercise,
  selectedStepIndex,
  onSelect,
  completedSteps = [],
  skippedSteps = [],
  disabled = false,
  preview = false,
  appearance,
  order,
}: ExerciseStepNavigatorProps) {
  const { workoutContinuity, workoutStudio } = he;
  const { steps } = exercise;
  const listed = order
    ? order.flatMap((index) => steps.find((s) => s.index === index) ?? [])
    : steps;
  const propsOf = (step: ExerciseStep, position: number) => ({
    step,
    number: formatNumber(position + 1),
    mediaKey: mediaKeyOf(exercise.id, step.index),
    appearance,
    isSelected: step.index === selectedStepIndex,
    onPress: () => onSelect(step.index),
  });
  if (preview) {
    return (
      <Row wrap testID="exercise-preview-steps">
        {listed.map((step, position) => (
          <PreviewChip
            key={step.index}
            {...propsOf(step, position)}
            hasPhotograph={hasRealisticExerciseImage(exercise.id, step.index, appearance)}
          />
        ))}
      </Row>
    );
  }
  const stateOf = (index: number) => {
    if (completedSteps.includes(index)) return workoutStudio.completed;
    return skippedSteps.includes(index) ? workoutContinuity.skipped : null;
  };
  return (
    <Stack gap={space.sm} testID="exercise-session-steps">
      {listed.map((step, position) => (
        <StepRow
          key={step.index}
          {...propsOf(step, position)}
          state={stateOf(step.index)}
          disabled={disabled}
        />
      ))}
    </Stack>
  );
}
