import { Row } from '../layout';
import { type TextTone, Txt } from '../text';

type FactProps = { name: string; value: string; tone?: TextTone };

/** One line with a name and its value. */
export function Fact({ name, value, tone }: FactProps) {
  return (
    <Row wrap justify="space-between">
      <Txt variant="bodySm" tone="muted">
        {name}
      </Txt>
      <Txt variant="bodySm" weight="medium" tone={tone}>
        {value}
      </Txt>
    </Row>
  );
}
