import { StyleSheet, View } from 'react-native';
import type { Exercise, ExerciseStep } from '@/catalogue';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Chip, Row, Stack, space, Txt } from '@/ui';
import type { useWorkoutSetup } from '../../engine/use-workout-setup';
import { isCustomized, moveStep, resetPlan, toggleStep } from '../../engine/workout-plan';
import { stepAmount } from '../guide/step-guide';

type StepEditorProps = { exercise: Exercise; setup: ReturnType<typeof useWorkoutSetup> };

/** Hides and reorders the workout's steps. */
export function StepEditor({ exercise: { steps }, setup }: StepEditorProps) {
  const { workout } = he;
  const { plan, order, savePlan } = setup;
  const count = steps.length;
  return (
    <Stack>
      <Row justify="space-between" wrap>
        <Txt variant="h3" weight="bold">
          {workout.editSteps}
        </Txt>
        {isCustomized(plan, count) ? (
          <Chip label={workout.editReset} onPress={() => savePlan(resetPlan(count))} />
        ) : null}
      </Row>
      {plan.order.map((index, row) => {
        const step = steps[index];
        const isSkipped = plan.skipped.includes(index);
        const isLastLeft = !isSkipped && order.length === 1;
        const move = (by: number) => () => savePlan(moveStep(plan, count, index, by));
        return step ? (
          <EditedStep
            key={index}
            step={step}
            number={isSkipped ? '' : formatNumber(order.indexOf(index) + 1)}
            isSkipped={isSkipped}
            onUp={row > 0 ? move(-1) : undefined}
            onDown={row < count - 1 ? move(1) : undefined}
            onToggle={isLastLeft ? undefined : () => savePlan(toggleStep(plan, count, index))}
          />
        ) : null;
      })}
      <Txt variant="caption" tone="muted">
        {fill(workout.editNote, { count: formatNumber(order.length) })}
      </Txt>
    </Stack>
  );
}

type EditedStepProps = {
  step: ExerciseStep;
  number: string;
  isSkipped: boolean;
  onUp?: () => void;
  onDown?: () => void;
  onToggle?: () => void;
};

function EditedStep({ step, number, isSkipped, onUp, onDown, onToggle }: EditedStepProps) {
  const { workout } = he;
  const toggle = isSkipped ? workout.stepRestore : workout.stepHide;
  return (
    <Stack gap={space.sm}>
      <Row gap={space.md} align="flex-start">
        <Txt weight="bold" style={styles.number}>
          {number}
        </Txt>
        <Stack gap={2} style={[styles.texts, isSkipped && styles.skipped]}>
          <Txt weight="medium">{step.title}</Txt>
          <Txt variant="caption" tone="muted">
            {stepAmount(step)}
          </Txt>
        </Stack>
      </Row>
      <Row wrap style={styles.chips}>
        <MoveChip label={workout.moveUp} title={step.title} onPress={onUp} />
        <MoveChip label={workout.moveDown} title={step.title} onPress={onDown} />
        <Chip
          label={toggle}
          // Screen readers add whether it is selected, so the label doesn't change with it.
          accessibilityLabel={`${workout.stepHide}: ${step.title}`}
          selected={isSkipped}
          onPress={onToggle}
        />
      </Row>
    </Stack>
  );
}

type MoveChipProps = { label: string; title: string; onPress?: () => void };

/** Invisible without `onPress`, but still takes up its space, so that the rows line up. */
function MoveChip({ label, title, onPress }: MoveChipProps) {
  return (
    <View aria-hidden={!onPress} style={onPress ? null : styles.invisible}>
      <Chip label={label} accessibilityLabel={`${label}: ${title}`} onPress={onPress} />
    </View>
  );
}

const styles = StyleSheet.create({
  number: { minWidth: 20 },
  texts: { flex: 1, minWidth: 0 },
  skipped: { opacity: 0.45 },
  chips: { paddingStart: 20 + space.md },
  invisible: { opacity: 0 },
});
