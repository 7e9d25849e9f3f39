import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Badge, Row, Txt } from '@/ui';
import type { SupplementDose } from '../doses';
import { LogBadge } from './log-badge';

export function DoseTitle({ dose: { item, time, log } }: { dose: SupplementDose }) {
  const { manualLog } = he.supplements;
  return (
    <Row wrap>
      <Badge tone="info" label={time ? ltr(time) : manualLog} />
      <Txt variant="h3" weight="bold" style={{ flexGrow: 1, flexShrink: 1 }}>
        {item.name}
      </Txt>
      {log ? <LogBadge log={log} /> : null}
    </Row>
  );
}
