import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Row, SectionHeader, Stack, StateView, space, Txt } from '@/ui';
import { LongList } from '../long-list';
import type { WeightPoint } from '../weight-timeline';
import { formatWeight } from './format-weight';

/** Every weighing, the newest first. */
export function WeightHistory({ timeline }: { timeline: readonly WeightPoint[] }) {
  const { settings, strings } = useApp();
  const { today, weightTracking } = strings;
  if (timeline.length === 0) {
    return <StateView state="empty" title={weightTracking.historyEmpty} />;
  }
  return (
    <Stack gap={0}>
      <SectionHeader title={weightTracking.historyTitle} />
      <LongList items={timeline.toReversed()} few={10}>
        {({ date, valueKg }) => (
          <Row wrap justify="space-between" style={{ paddingVertical: space.md }}>
            <Txt>{formatDate(date)}</Txt>
            <Txt weight="bold" style={{ flexShrink: 1 }}>
              {settings.hideNumbers ? today.weightHidden : formatWeight(valueKg)}
            </Txt>
          </Row>
        )}
      </LongList>
    </Stack>
  );
}
