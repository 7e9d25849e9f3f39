/*
 * Shows a section's heading, with an optional link at the end of its line and an optional subtitle
 * below. The link needs both its text and its handler; if either is missing, nothing takes its
 * place. Without a separate accessibility label, the link's own text is left to name it. The row
 * may wrap, so a long title and the link need not share a line.
 */
import { StyleSheet, View } from 'react-native';
import { Row } from './layout';
import { acknowledgePress, pressed } from './press';
import { Pressable } from './pressable';
import { Txt } from './text';
import { hitTarget, lineHeight, space, useTheme, withAlpha } from './theme';

type SectionHeaderProps = {
  title: string;
  subtitle?: string;
  /** The text of a link at the end. Shown only with `onAction`. */
  action?: string;
  /** Distinguishes links with the same text on one screen. */
  actionAccessibilityLabel?: string;
  onAction?: () => void;
};

export function SectionHeader({
  title,
  subtitle,
  action,
  actionAccessibilityLabel,
  onAction,
}: SectionHeaderProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.header}>
      <Row justify="space-between" wrap>
        <Txt variant="h3" weight="bold" style={styles.title}>
          {title}
        </Txt>
        {action && onAction ? (
          <Pressable
            role="button"
            aria-label={actionAccessibilityLabel}
            hitSlop={12}
            android_ripple={{ color: withAlpha(colors.action, 0.16) }}
            onPressIn={acknowledgePress}
            onPress={onAction}
            style={(state) => [styles.action, state.pressed && pressed]}
          >
            <Txt variant="bodySm" weight="medium" tone="info">
              {action}
            </Txt>
          </Pressable>
        ) : null}
      </Row>
      {subtitle ? (
        <Txt variant="bodySm" tone="muted">
          {subtitle}
        </Txt>
      ) : null}
    </View>
  );
}

/**
 * The link's margins cancel what its height adds to the line. With a target of 48 and a line
 * height of 28, each margin would be -10, and the link would count as 28 in the row.
 */
const styles = StyleSheet.create({
  header: { marginBottom: space.sm, gap: 2 },
  title: { flexShrink: 1 },
  // Large enough to hit. The negative margin keeps the height of the title's line.
  action: {
    minHeight: hitTarget,
    minWidth: hitTarget,
    marginVertical: (lineHeight.h3 - hitTarget) / 2,
    justifyContent: 'center',
    alignItems: 'flex-end',
  },
});
