import { ltr } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Badge, Row, Txt } from '@/ui';
import type { SupplementDose } from '../doses';
import { LogBadge } from './log-badge';

export function DoseTitle({ dose: { item, time, log } }: { dose: SupplementDose }) {
  const { manualLog } = useApp().strings.supplements;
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
