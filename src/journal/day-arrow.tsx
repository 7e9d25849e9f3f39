import { StyleSheet } from 'react-native';
import type { DayStepProps } from '@/screen/day-bar';
import { Chevron, hitTarget, Pressable, pressed } from '@/ui';

export function DayArrow({ towards, label, disabled, onPress }: DayStepProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      repeats
      onPress={onPress}
      style={(state) => [styles.arrow, disabled && styles.disabled, state.pressed && pressed]}
    >
      <Chevron towards={towards} variant="h1" tone="default" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  arrow: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.3 },
});
