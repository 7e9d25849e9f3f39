import { he } from '@/i18n/he';
import { Card, Row, Stack, space, Txt } from '@/ui';
import type { SupplementDose } from '../doses';
import { DoseTitle } from './dose-title';
import { ItemDetails } from './item-details';
import { logText } from './log-badge';

type SettledDoseProps = { dose: SupplementDose; onOpen: () => void };

/** A dose that was taken or skipped is small, so that the next ones can be seen. */
export function SettledDose({ dose, onOpen }: SettledDoseProps) {
  const { updateLog } = he.supplements;
  const { item, log, time } = dose;
  const told = [item.name, time, log && logText(log)].filter(Boolean).join(', ');
  return (
    <Card
      accessibilityLabel={`${told}. ${updateLog}`}
      onPress={onOpen}
      style={{ padding: space.lg }}
    >
      <Stack gap={space.xs}>
        <DoseTitle dose={dose} />
        <Row wrap justify="space-between">
          <ItemDetails item={item} reminder={dose.reminder} />
          <Txt variant="bodySm" weight="medium" tone="info">
            {updateLog}
          </Txt>
        </Row>
      </Stack>
    </Card>
  );
}
