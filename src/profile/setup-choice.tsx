import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import {
  acknowledgePress,
  ChoiceMark,
  hitTarget,
  type IconProps,
  Pressable,
  pressed,
  radius,
  space,
  Txt,
  useTheme,
  withAlpha,
} from '@/ui';

type SetupChoiceProps = {
  label: string;
  selected: boolean;
  onPress: () => void;
  role?: 'checkbox' | 'radio';
  Icon?: ComponentType<IconProps>;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A large checkbox or radio button, with an optional icon. */
export function SetupChoice({
  label,
  selected,
  onPress,
  role = 'checkbox',
  Icon,
  disabled = false,
  style,
}: SetupChoiceProps) {
  const { colors } = useTheme();
  const text = selected ? colors.onActionAlt : colors.text;
  return (
    <Pressable
      role={role}
      aria-checked={selected}
      aria-label={label}
      disabled={disabled}
      android_ripple={{ color: withAlpha(text, 0.18) }}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={(state) => [
        styles.row,
        {
          backgroundColor: selected ? colors.actionAlt : colors.surface,
          borderColor: selected ? colors.action : colors.border,
        },
        disabled && styles.disabled,
        state.pressed && pressed,
        style,
      ]}
    >
      {Icon ? <Icon size={22} color={selected ? colors.onActionAlt : colors.textMuted} /> : null}
      <Txt weight="medium" style={[styles.label, { color: text }]}>
        {label}
      </Txt>
      <ChoiceMark role={role} selected={selected} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: hitTarget,
    maxWidth: '100%',
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  label: { flexGrow: 1, flexShrink: 1 },
  disabled: { opacity: 0.5 },
});
