import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import {
  acknowledgePress,
  hitTarget,
  Pressable,
  pressed,
  Row,
  radius,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import type { Exercise, ExerciseStep } from '../../catalogue';
import type { StudioAppearance } from '../../studio-appearance';
import { hasRealisticExerciseImage, mediaKeyOf } from '../media/media-choice';
import { StepPoster } from '../media/step-poster';
import { stepTargets, targetText } from './step-guide';

type ExerciseStepNavigatorProps = {
  exercise: Exercise;
  selectedStepIndex: number;
  /** Told the index of a step. */
  onSelect: (stepIndex: number) => void;
  completedSteps?: readonly number[];
  skippedSteps?: readonly number[];
  disabled?: boolean;
  /** Small, for looking around before the workout begins. */
  preview?: boolean;
  appearance?: StudioAppearance;
  order?: readonly number[];
};

/** The way from one step to any other. */
export function ExerciseStepNavigator({
  exercise,
  selectedStepIndex,
  onSelect,
  completedSteps = [],
  skippedSteps = [],
  disabled = false,
  preview = false,
  appearance = 'neutral',
  order,
}: ExerciseStepNavigatorProps) {
  const { workoutContinuity, workoutStudio } = useApp().strings;
  const { steps } = exercise;
  const shown = order
    ? order.flatMap((index) => steps.find((s) => s.index === index) ?? [])
    : steps;
  const about = (step: ExerciseStep, place: number) => ({
    step,
    number: formatNumber(place + 1),
    mediaKey: mediaKeyOf(exercise.id, step.index),
    appearance,
    isSelected: step.index === selectedStepIndex,
    onPress: () => onSelect(step.index),
  });
  if (preview) {
    return (
      <Row wrap testID="exercise-preview-steps">
        {shown.map((step, place) => (
          <PreviewChip
            key={step.index}
            {...about(step, place)}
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
      {shown.map((step, place) => (
        <StepRow
          key={step.index}
          {...about(step, place)}
          state={stateOf(step.index)}
          disabled={disabled}
        />
      ))}
    </Stack>
  );
}

type StepProps = {
  step: ExerciseStep;
  number: string;
  mediaKey: string;
  appearance: StudioAppearance;
  isSelected: boolean;
  onPress: () => void;
};

type PreviewChipProps = StepProps & { hasPhotograph: boolean };

function PreviewChip(props: PreviewChipProps) {
  const { step, number, mediaKey, appearance, isSelected, onPress, hasPhotograph } = props;
  const { workoutGuide } = useApp().strings;
  const { colors } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={`${workoutGuide.selectPreview} ${number}: ${step.title}`}
      accessibilityState={{ selected: isSelected }}
      aria-pressed={isSelected}
      testID={`exercise-preview-step-${step.index}`}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={(state) => [
        styles.chip,
        isSelected
          ? { backgroundColor: colors.action, borderColor: colors.action }
          : { backgroundColor: colors.surface, borderColor: colors.border },
        state.pressed && pressed,
      ]}
    >
      {hasPhotograph ? <StepPoster mediaKey={mediaKey} size={44} appearance={appearance} /> : null}
      <Txt weight="bold" tone={isSelected ? 'onAction' : 'default'} accessibilityRole="text">
        {number}
      </Txt>
    </Pressable>
  );
}

type StepRowProps = StepProps & { state: string | null; disabled: boolean };

function StepRow(props: StepRowProps) {
  const { step, number, mediaKey, appearance, isSelected, onPress, state, disabled } = props;
  const { strings } = useApp();
  const { colors } = useTheme();
  const name = `${strings.workoutStudio.stepProgress} ${number}: ${step.title}`;
  return (
    <Pressable
      role="button"
      aria-label={state ? `${name}. ${state}` : name}
      accessibilityState={{ selected: isSelected, disabled }}
      aria-pressed={isSelected}
      disabled={disabled}
      testID={`exercise-session-step-${step.index}`}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={(press) => [
        styles.row,
        isSelected
          ? { backgroundColor: colors.surfaceAlt, borderColor: colors.action }
          : { borderColor: colors.border },
        press.pressed && pressed,
      ]}
    >
      <StepPoster mediaKey={mediaKey} size={52} appearance={appearance} />
      <Stack gap={2} style={styles.texts}>
        <Txt weight={isSelected ? 'bold' : 'regular'}>{`${number}. ${step.title}`}</Txt>
        <Txt variant="caption" tone="muted">
          {targetText(stepTargets(step), strings)}
        </Txt>
        {state ? (
          <Txt variant="caption" weight="medium" tone="info">
            {state}
          </Txt>
        ) : null}
      </Stack>
      {isSelected ? <View style={[styles.dot, { backgroundColor: colors.action }]} /> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    minWidth: hitTarget,
    minHeight: hitTarget,
    padding: space.xs,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 76,
    padding: space.md,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  texts: { flex: 1, minWidth: 0 },
  dot: { width: 7, height: 7, borderRadius: 4 },
});
