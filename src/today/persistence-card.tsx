import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { type DayScore, persistenceTotal } from '@/store/scoring';
import { Amount, Card, DotScale, FlameIcon, Row, Stack, space, Txt } from '@/ui';

/** This week's days that reached the persistence threshold. */
export function PersistenceCard({ weekScores }: { weekScores: readonly DayScore[] }) {
  const { friends, today } = he;
  // Includes rest days, unlike the total above.
  const persistentDays = weekScores.filter(({ persistenceDay }) => persistenceDay).length;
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
          <Amount count={persistenceTotal(weekScores)} of="days" />
        </Row>
        <Row justify="space-between" wrap>
          <Txt variant="bodySm" tone="muted">
            {friends.persistenceDays}
          </Txt>
          <DotScale
            filled={persistentDays}
            total={7}
            accessibilityLabel={friends.persistenceDays}
          />
        </Row>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ title: { flexShrink: 1 } });
