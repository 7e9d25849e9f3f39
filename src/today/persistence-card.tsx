import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { type DayScore, persistenceTotal } from '@/store/scoring';
import { Amount, Card, DotScale, FlameIcon, Row, Stack, space, Txt } from '@/ui';

/** The days of this week on which the plan was kept up. */
export function PersistenceCard({ weekScores }: { weekScores: readonly DayScore[] }) {
  const { friends, today } = he;
  const total = persistenceTotal(weekScores);
  return (
    <Card>
      <Stack gap={space.lg}>
        <Row justify="space-between">
          <Row style={styles.title}>
            <FlameIcon />
            <Txt variant="h3" weight="bold" style={styles.title}>
              {today.persistenceTotal}
            </Txt>
          </Row>
          <Amount count={total} of="days" />
        </Row>
        <Txt variant="caption" tone="muted">
          {today.persistenceTotalHint}
        </Txt>
        <Row justify="space-between" wrap>
          <Txt variant="bodySm" tone="muted">
            {friends.persistenceDays}
          </Txt>
          {/* The number stands above. */}
          <View aria-hidden>
            <DotScale filled={total} total={7} accessibilityLabel={friends.persistenceDays} />
          </View>
        </Row>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ title: { flexShrink: 1 } });
