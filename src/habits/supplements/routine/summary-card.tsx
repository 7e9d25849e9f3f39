import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Card, ProgressBar, Row, Stack, space, Txt } from '@/ui';
import { routineDaySummary, type SupplementDose } from '../doses';

/** How much of the day's plan is behind somebody, whether they took it or chose not to. */
export function SummaryCard({ doses }: { doses: readonly SupplementDose[] }) {
  const { supplements } = useApp().strings;
  const { planned, taken, remaining } = routineDaySummary(doses);
  const figures = [
    { label: supplements.scheduledToday, value: planned },
    { label: supplements.completedToday, value: taken },
    { label: supplements.remainingToday, value: remaining },
  ];
  return (
    <Card style={styles.card}>
      <Stack>
        <Txt weight="bold">{supplements.todaySummary}</Txt>
        <Row wrap gap={space.lg}>
          {figures.map(({ label, value }) => (
            <View key={label} style={styles.figure}>
              <Txt variant="caption" tone="muted">
                {label}
              </Txt>
              <Txt variant="h2" weight="black" accessibilityRole="text">
                {formatNumber(value)}
              </Txt>
            </View>
          ))}
        </Row>
        <ProgressBar
          ratio={planned === 0 ? 0 : (planned - remaining) / planned}
          accessibilityLabel={supplements.todaySummary}
        />
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  figure: { flexGrow: 1 },
});
