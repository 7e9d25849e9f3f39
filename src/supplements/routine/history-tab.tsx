import { StyleSheet } from 'react-native';
import { fill } from '@/i18n/fill';
import { formatClock, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { minuteOfDayInZone } from '@/store/days';
import type { SupplementLogRow, SupplementRow } from '@/store/tables/supplements';
import { Badge, Card, Row, Stack, StateView, space, Txt } from '@/ui';
import { timeOfSlot } from '../doses';
import { LogBadge } from './log-badge';
import type { TabProps } from './use-routine';

/** The logged doses of a day, the latest first. */
export function HistoryTab({ day }: TabProps) {
  const { supplements } = he;
  const entries = [...day.logs]
    .sort((one, other) => other.at.localeCompare(one.at))
    .flatMap((log) => {
      const item = day.everyItem.find(({ id }) => id === log.supplementId);
      return item ? [{ log, item }] : [];
    });
  return (
    <Stack gap={space.lg}>
      {entries.length === 0 ? (
        <StateView state="empty" title={supplements.noHistory} body={supplements.noHistoryBody} />
      ) : null}
      {entries.map(({ log, item }) => (
        <LogCard key={log.id} log={log} item={item} />
      ))}
    </Stack>
  );
}

function LogCard({ log, item }: { log: SupplementLogRow; item: SupplementRow }) {
  const { timeZone } = useApp();
  const time = formatClock(minuteOfDayInZone(new Date(log.at), timeZone));
  const planned = timeOfSlot(log.slot);
  return (
    <Card style={styles.card}>
      <Stack gap={space.sm}>
        <Row justify="space-between">
          <Txt weight="bold" style={styles.name}>
            {item.name}
          </Txt>
          <LogBadge log={log} />
        </Row>
        <Row wrap>
          {planned ? <Badge tone="info" label={ltr(planned)} /> : null}
          <Txt variant="caption" tone="muted">
            {fill(he.supplements.loggedAt, { time: ltr(time) })}
          </Txt>
        </Row>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  name: { flex: 1 },
});
