import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { Row } from '../layout';
import { Txt } from '../text';
import { radius, space, useTheme } from '../theme';

export type StatTileProps = { label: string; value: number | string | null; unit?: string };

function valueText(value: StatTileProps['value']): string {
  if (value === null) return '—';
  return typeof value === 'number' ? formatNumber(value) : value;
}

export function StatTile({ label, value, unit }: StatTileProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.tile, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <Txt variant="bodySm" tone="muted" weight="medium">
        {label}
      </Txt>
      <Row gap={4} align="baseline" wrap>
        <Txt variant="h2" weight="black" accessibilityRole="text">
          {valueText(value)}
        </Txt>
        {unit ? (
          <Txt variant="bodySm" tone="muted">
            {unit}
          </Txt>
        ) : null}
      </Row>
    </View>
  );
}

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
});
