import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Card, ProgressBar, Row, Stack, space, Txt } from '@/ui';
import { routineDaySummary, type SupplementDose } from '../doses';

/** How much of the day's plan is settled: taken or skipped. */
export function SummaryCard({ doses }: { doses: readonly SupplementDose[] }) {
  const { supplements } = he;
  const { planned, taken, remaining } = routineDaySummary(doses);
  return (
    <Card style={{ padding: space.lg }}>
      <Stack>
        <Row wrap justify="space-between">
          <Txt weight="bold">{supplements.todaySummary}</Txt>
          <Row wrap gap={space.md}>
            <Figure label={supplements.scheduledToday} value={planned} />
            <Figure label={supplements.completedToday} value={taken} />
            <Figure label={supplements.remainingToday} value={remaining} />
          </Row>
        </Row>
        <ProgressBar
          ratio={planned === 0 ? 0 : (planned - remaining) / planned}
          accessibilityLabel={supplements.todaySummary}
        />
      </Stack>
    </Card>
  );
}

function Figure({ label, value }: { label: string; value: number }) {
  return (
    <Txt variant="bodySm" tone="muted">
      {`${label} `}
      <Txt variant="bodySm" weight="bold">
        {formatNumber(value)}
      </Txt>
    </Txt>
  );
}
