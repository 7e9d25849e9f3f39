/*
 * Shows one figure with its label, and optionally a unit, an icon and a note that the data is
 * preliminary. The value is turned into text once, and that text serves both the display and the
 * accessible name of the button. With a handler, a transparent button covers the whole tile.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { Row } from '../layout';
import { Pressable } from '../pressable';
import { Txt } from '../text';
import { radius, space, useTheme } from '../theme';

export type StatTileProps = {
  label: string;
  /**
   * Null means that there is no value. A string is shown as it is, for values formatted by the
   * caller, such as 7:40.
   */
  value: number | string | null;
  unit?: string;
  icon?: ReactNode;
  /** The colour of the value. */
  tone?: string;
  onPress?: () => void;
  /** Marks the value as preliminary. */
  pending?: boolean;
};

/**
 * Only null becomes a dash; zero is a real value and is formatted like other numbers.
 */
function valueText(value: StatTileProps['value']): string {
  if (value === null) return '—';
  return typeof value === 'number' ? formatNumber(value) : value;
}

export function StatTile({ label, value, unit, icon, tone, onPress, pending }: StatTileProps) {
  const { colors } = useTheme();
  const text = valueText(value);
  // The button comes last so that it lies above the texts and the icon and receives the presses.
  // The texts are its siblings, not its children, so it needs a name of its own.
  return (
    <View style={[styles.tile, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <Row gap={6} justify="space-between">
        <Txt variant="bodySm" tone="muted" weight="medium" style={styles.label}>
          {label}
        </Txt>
        {icon}
      </Row>
      <Row gap={4} align="baseline" wrap>
        <Txt
          variant="h2"
          weight="black"
          accessibilityRole="text"
          style={tone ? { color: tone } : undefined}
        >
          {text}
        </Txt>
        {unit ? (
          <Txt variant="bodySm" tone="muted">
            {unit}
          </Txt>
        ) : null}
      </Row>
      {pending ? (
        <Txt variant="tiny" tone="warning">
          {common.pendingData}
        </Txt>
      ) : null}
      {onPress ? (
        <Pressable
          role="button"
          aria-label={`${label}, ${text}`}
          onPress={onPress}
          style={[StyleSheet.absoluteFill, styles.press]}
        />
      ) : null}
    </View>
  );
}

/**
 * The button has the same corner radius as the tile, so that press effects follow its outline.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minWidth: 0,
    minHeight: 84,
    gap: 4,
    padding: space.md,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.lg,
  },
  label: { flexShrink: 1 },
  press: { borderRadius: radius.lg },
});
