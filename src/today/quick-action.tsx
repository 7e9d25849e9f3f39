import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import {
  acknowledgePress,
  Pressable,
  type PressableProps,
  pressed,
  radius,
  space,
  Txt,
  useTheme,
  withAlpha,
} from '@/ui';

type QuickActionProps = Pick<PressableProps, 'repeats'> & {
  label: string;
  icon: ReactNode;
  onPress: () => void;
};

export function QuickAction({ label, icon, repeats, onPress }: QuickActionProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={label}
      android_ripple={{ color: withAlpha(colors.action, 0.2) }}
      onPressIn={acknowledgePress}
      repeats={repeats}
      onPress={onPress}
      style={(state) => [
        styles.tile,
        { backgroundColor: colors.surface, borderColor: colors.border },
        state.pressed && pressed,
      ]}
    >
      {icon}
      <Txt variant="bodySm" weight="medium" align="center">
        {label}
      </Txt>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minHeight: 82,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    padding: space.md,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.lg,
  },
});
