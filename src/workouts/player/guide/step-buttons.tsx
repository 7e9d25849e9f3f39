import { StyleSheet, View } from 'react-native';
import type { ExerciseStep } from '@/catalogue';
import { he } from '@/i18n/he';
import {
  acknowledgePress,
  hitTarget,
  Pressable,
  pressed,
  radius,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import type { StudioAppearance } from '../../studio-appearance';
import { StepPoster } from '../media/step-poster';
import { stepTargets, targetText } from './step-guide';

type StepProps = {
  step: ExerciseStep;
  number: string;
  mediaKey: string;
  appearance: StudioAppearance;
  isSelected: boolean;
  onPress: () => void;
};

type PreviewChipProps = StepProps & { hasPhotograph: boolean };

/** A step in the intro's preview: its number, and its photograph if there is one. */
export function PreviewChip(props: PreviewChipProps) {
  const { step, number, mediaKey, appearance, isSelected, onPress, hasPhotograph } = props;
  const { workoutGuide } = he;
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

/** A step in the player's list, with its target and its state. */
export function StepRow(props: StepRowProps) {
  const { step, number, mediaKey, appearance, isSelected, onPress, state, disabled } = props;
  const { colors } = useTheme();
  const name = `${he.workoutStudio.stepProgress} ${number}: ${step.title}`;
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
          {targetText(stepTargets(step))}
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
