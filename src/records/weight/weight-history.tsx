import { Fragment, useState } from 'react';
import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Button, Card, Divider, Row, SectionHeader, Stack, StateView, space, Txt } from '@/ui';
import type { WeightPoint } from '../weight-timeline';
import { formatWeight } from './format-weight';

const FEW = 10;
/** Years of weighings come in pieces: all at once would take long to draw. */
const PIECE = 100;

/** Every weighing, the newest first. */
export function WeightHistory({ timeline }: { timeline: readonly WeightPoint[] }) {
  const { settings, strings } = useApp();
  const { common, today, weightTracking } = strings;
  const [most, setMost] = useState(FEW);
  if (timeline.length === 0) {
    return <StateView state="empty" title={weightTracking.historyEmpty} />;
  }
  const shown = timeline.slice(-most).reverse();
  return (
    <Stack gap={space.sm}>
      <SectionHeader title={weightTracking.historyTitle} />
      <Card>
        {shown.map(({ id, date, valueKg }, index) => (
          <Fragment key={id}>
            {index > 0 ? <Divider /> : null}
            <Row wrap justify="space-between" style={{ paddingVertical: space.md }}>
              <Txt>{formatDate(date)}</Txt>
              <Txt weight="bold" style={{ flexShrink: 1 }}>
                {settings.hideNumbers ? today.weightHidden : formatWeight(valueKg)}
              </Txt>
            </Row>
          </Fragment>
        ))}
      </Card>
      {most < timeline.length ? (
        <Button variant="ghost" label={common.more} onPress={() => setMost(most + PIECE)} />
      ) : null}
      {most > FEW ? (
        <Button variant="ghost" label={common.less} onPress={() => setMost(FEW)} />
      ) : null}
    </Stack>
  );
}
