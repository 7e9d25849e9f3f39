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
  /**
   * Announces the banner when it appears. Off for info and neutral hints by default, which would be
   * read before the heading.
   */
  isLive?: boolean;
};

/** A message strip for the outcome of an action, or a hint. */
export function Banner({ tone = 'info', title, body, actionLabel, onAction, isLive }: BannerProps) {
  const { colors, scheme } = useTheme();
  const color = colors[TONES[tone]];
  const isAnnounced = isLive ?? (tone !== 'info' && tone !== 'neutral');
  return (
    <View
      {...(isAnnounced && { role: 'alert', 'aria-live': 'polite' })}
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
  // Large enough to hit. The negative margins extend it into the padding.
  action: {
    minHeight: hitTarget,
    marginTop: -space.sm,
    marginBottom: -space.md,
    justifyContent: 'center',
  },
  pressed: { opacity: 0.65 },
});
