import { he } from '@/i18n/he';
import { addDays } from '@/store/days';
import { Badge, Button, Card, Row, Stack, Txt } from '@/ui';
import type { SmokingHistory } from '../smoking-history';
import { useSmokingLog } from './use-smoking-log';

/** Whoever did not smoke yesterday may only know it today. */
export function YesterdayCard({ history }: { history: SmokingHistory }) {
  const { smoking } = he;
  const { mark, busy } = useSmokingLog();
  const yesterday = addDays(history.today, -1);
  const day = history.summary.days.find(({ date }) => date === yesterday);
  if (!day || day.count > 0) return null;
  return (
    <Card>
      <Stack>
        <Row wrap justify="space-between">
          <Txt weight="bold">{smoking.yesterday}</Txt>
          {day.known ? (
            <Badge tone="success" label={smoking.markedFree} />
          ) : (
            <Txt variant="bodySm" tone="muted">
              {smoking.yesterdayUnknown}
            </Txt>
          )}
        </Row>
        <Button
          variant={day.known ? 'ghost' : 'secondary'}
          label={day.known ? smoking.unmarkFree : smoking.markYesterdayFree}
          aria-busy={busy}
          onPress={() => mark(yesterday, !day.known)}
        />
      </Stack>
    </Card>
  );
}
