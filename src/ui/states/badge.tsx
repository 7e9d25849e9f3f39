/*
 * Shows a short label, with an optional icon before it, in a bordered box coloured by its tone.
 * Icon, label and border share one colour, and the border uses it at a low alpha. Long labels can
 * shrink within the row.
 */
import { StyleSheet, View } from 'react-native';
import { Txt } from '../text';
import { radius, useTheme, withAlpha } from '../theme';
import { type StatusTone, TONES } from './tones';

type BadgeProps = {
  label: string;
  tone?: StatusTone;
  /** One character, such as "✓". */
  icon?: string;
};

export function Badge({ label, tone = 'neutral', icon }: BadgeProps) {
  const { colors } = useTheme();
  // Two lookups: the tone gives a colour role, such as "textMuted" for "neutral", and the current
  // palette gives that role's colour, so tones hold no colours themselves.
  const color = colors[TONES[tone]];
  return (
    <View
      style={[
        styles.badge,
        {
          backgroundColor: tone === 'neutral' ? colors.surfaceAlt : colors.surface,
          borderColor: withAlpha(color, 0.18),
        },
      ]}
    >
      {icon ? (
        <Txt variant="tiny" style={{ color }}>
          {icon}
        </Txt>
      ) : null}
      <Txt variant="tiny" weight="bold" style={[styles.label, { color }]}>
        {label}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 1,
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: radius.sm,
    borderWidth: StyleSheet.hairlineWidth,
  },
  label: { flexShrink: 1 },
});
