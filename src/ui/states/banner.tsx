import { StyleSheet, View } from 'react-native';
import { Pressable } from '../pressable';
import { Txt } from '../text';
import { hitTarget, radius, space, useTheme, withAlpha } from '../theme';
import { type StatusTone, TONES } from './tones';

export type BannerProps = {
  tone?: StatusTone;
  title: string;
  body?: string;
  actionLabel?: string;
  onAction?: () => void;
  /** It has just come, and is read aloud at once: a lasting hint would be read before the heading. */
  isLive?: boolean;
};

export function Banner({ tone = 'info', title, body, actionLabel, onAction, isLive }: BannerProps) {
  const { colors, scheme } = useTheme();
  const color = colors[TONES[tone]];
  const isRead = isLive ?? (tone !== 'info' && tone !== 'neutral');
  return (
    <View
      {...(isRead && { role: 'alert', 'aria-live': 'polite' })}
      style={[
        styles.strip,
        {
          backgroundColor: withAlpha(color, scheme === 'dark' ? 0.1 : 0.04),
          borderColor: withAlpha(color, 0.2),
        },
      ]}
    >
      <View style={[styles.edge, { backgroundColor: color }]} />
      <Txt variant="bodySm" weight="bold" style={{ color }}>
        {title}
      </Txt>
      {body ? (
        <Txt variant="caption" tone="muted">
          {body}
        </Txt>
      ) : null}
      {actionLabel && onAction ? (
        <Pressable
          role="button"
          android_ripple={{ color: withAlpha(color, 0.18) }}
          onPress={onAction}
          style={({ pressed }) => [styles.action, pressed && styles.pressed]}
        >
          <Txt variant="caption" weight="bold" style={{ color }}>
            {actionLabel}
          </Txt>
        </Pressable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    gap: 4,
    padding: space.md,
    borderRadius: radius.lg,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  edge: { position: 'absolute', top: 0, bottom: 0, start: 0, width: 2 },
  // As high as a finger needs, reaching into the room around it.
  action: {
    minHeight: hitTarget,
    marginTop: -space.sm,
    marginBottom: -space.md,
    justifyContent: 'center',
  },
  pressed: { opacity: 0.65 },
});
