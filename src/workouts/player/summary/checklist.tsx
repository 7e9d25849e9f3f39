import { StyleSheet, View } from 'react-native';
import type { Exercise, ExerciseStep } from '@/catalogue';
import { motionFor } from '@/figure/motions';
import { counted } from '@/i18n/counted';
import { formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { WorkoutProgress } from '@/store/workout-progress';
import {
  acknowledgePress,
  Card,
  FigureAnimation,
  hitTarget,
  Pressable,
  ProgressBar,
  pressed,
  Row,
  radius,
  Stack,
  Txt,
  useTheme,
} from '@/ui';
import { stepAmount } from '../guide/step-guide';
import { trackedSteps } from '../session/tracked-steps';

type ChecklistProps = {
  exercise: Exercise;
  progress: WorkoutProgress;
  order: readonly number[];
  disabled: boolean;
  onToggle: (stepIndex: number, completed: boolean) => void;
};

/** The steps with a checkbox each, to correct which of them were done. */
export function Checklist({ exercise, progress, order, disabled, onToggle }: ChecklistProps) {
  const { common, workout } = he;
  const { completedStepIndexes } = progress;
  const steps = trackedSteps(progress, order);
  const done = completedStepIndexes.length;
  const ratio = steps.size > 0 ? done / steps.size : 0;
  return (
    <Card>
      <Stack>
        <Row justify="space-between">
          <Txt variant="h3" weight="bold">
            {`${done} ${common.of} ${counted(steps.size, 'stages')}`}
          </Txt>
          <Txt variant="h3" weight="bold" tone="info" accessibilityRole="text">
            {formatPercent(ratio)}
          </Txt>
        </Row>
        <ProgressBar ratio={ratio} accessibilityLabel={workout.player.summaryTitle} />
        {exercise.steps
          .filter(({ index }) => steps.has(index))
          .map((step) => {
            const isDone = completedStepIndexes.includes(step.index);
            return (
              <CheckedStep
                key={step.index}
                {...{ exercise, step, isDone, disabled }}
                onPress={() => onToggle(step.index, !isDone)}
              />
            );
          })}
      </Stack>
    </Card>
  );
}

type CheckedStepProps = {
  exercise: Exercise;
  step: ExerciseStep;
  isDone: boolean;
  disabled: boolean;
  onPress: () => void;
};

function CheckedStep({ exercise, step, isDone, disabled, onPress }: CheckedStepProps) {
  const { colors, outline } = useTheme();
  const motion = motionFor(exercise.id, step.index);
  return (
    <Pressable
      role="checkbox"
      aria-checked={isDone}
      aria-label={`${he.workoutContinuity.markStep}: ${step.title}`}
      disabled={disabled}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={(state) => [styles.row, state.pressed && pressed]}
    >
      <View
        style={[
          styles.mark,
          isDone
            ? { backgroundColor: colors.action, borderColor: colors.action }
            : { borderColor: outline },
        ]}
      >
        <Txt
          variant="h3"
          weight="bold"
          tone={isDone ? 'onAction' : 'muted'}
          accessibilityRole="text"
        >
          {isDone ? '✓' : '○'}
        </Txt>
      </View>
      {motion ? (
        <FigureAnimation paused motion={motion} size={42} accessibilityLabel={step.title} />
      ) : null}
      <Stack gap={2} style={styles.texts}>
        <Txt weight="medium">{step.title}</Txt>
        <Txt variant="caption" tone="muted">
          {stepAmount(step)}
        </Txt>
      </Stack>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  mark: {
    width: hitTarget,
    height: hitTarget,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: radius.md,
  },
  texts: { flex: 1, minWidth: 0 },
});
