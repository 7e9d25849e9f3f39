import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { DayRow } from '@/screen/day-row';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { LongList } from '@/screen/long-list';
import { ListRow, SectionHeader, Stack, StateView, Txt } from '@/ui';
import type { WeightPoint } from './weight-timeline';
import { formatWeight } from './weight-unit';

type WeightHistoryProps = { timeline: readonly WeightPoint[]; onEdit: () => void };

/** All measurements, newest first. */
export function WeightHistory({ timeline, onEdit }: WeightHistoryProps) {
  const hidesNumbers = useHidesNumbers();
  const { common, today, weightTracking } = he;
  if (timeline.length === 0) {
    return (
      <Stack gap={0}>
        <SectionHeader title={weightTracking.historyTitle} />
        <StateView state="empty" title={weightTracking.historyEmpty} />
      </Stack>
    );
  }
  return (
    <Stack gap={0}>
      <SectionHeader title={weightTracking.historyTitle} action={common.edit} onAction={onEdit} />
      <LongList items={timeline.toReversed()} few={10}>
        {({ date, valueKg }) =>
          hidesNumbers ? (
            <ListRow title={formatDate(date)} subtitle={today.weightHidden} />
          ) : (
            <DayRow date={date}>
              <Txt weight="bold">{formatWeight(valueKg)}</Txt>
            </DayRow>
          )
        }
      </LongList>
    </Stack>
  );
}
