import { StyleSheet } from 'react-native';
import { common } from '@/i18n/he/common';
import { Card } from './card';
import { Row, Stack } from './layout';
import { Txt } from './text';
import { space } from './theme';

type MetricCardProps = {
  label: string;
  /** Null is shown as "no data". */
  value: string | null;
  note?: string;
};

/** A card with a label and its value in one row. */
export function MetricCard({ label, value, note }: MetricCardProps) {
  return (
    <Card padded={false} style={styles.card}>
      <Row wrap gap={space.md} justify="space-between">
        <Stack gap={2} style={styles.texts}>
          <Txt variant="bodySm" weight="medium">
            {label}
          </Txt>
          {note ? (
            <Txt variant="caption" tone="muted">
              {note}
            </Txt>
          ) : null}
        </Stack>
        {value === null ? (
          <Txt weight="bold" tone="muted">
            {common.noData}
          </Txt>
        ) : (
          <Txt variant="h3" weight="black" accessibilityRole="text" style={styles.texts}>
            {value}
          </Txt>
        )}
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {
    flex: 1,
    minHeight: 68,
    justifyContent: 'center',
    paddingHorizontal: space.xl,
    paddingVertical: space.md,
  },
  texts: { flexShrink: 1 },
});
