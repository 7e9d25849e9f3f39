import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { ListRow, SectionHeader, Stack, StateView, Txt } from '@/ui';
import { LongList } from '../long-list';
import type { WeightPoint } from '../weight-timeline';
import { formatWeight } from './format-weight';

type WeightHistoryProps = { timeline: readonly WeightPoint[]; onEdit: () => void };

/** Every weighing, the newest first. */
export function WeightHistory({ timeline, onEdit }: WeightHistoryProps) {
  const { settings, strings } = useApp();
  const { common, today, weightTracking } = strings;
  if (timeline.length === 0) {
    return <StateView state="empty" title={weightTracking.historyEmpty} />;
  }
  return (
    <Stack gap={0}>
      <SectionHeader title={weightTracking.historyTitle} action={common.edit} onAction={onEdit} />
      <LongList items={timeline.toReversed()} few={10}>
        {({ date, valueKg }) =>
          settings.hideNumbers ? (
            <ListRow title={formatDate(date)} subtitle={today.weightHidden} />
          ) : (
            <ListRow
              title={formatDate(date)}
              trailing={<Txt weight="bold">{formatWeight(valueKg)}</Txt>}
            />
          )
        }
      </LongList>
    </Stack>
  );
}
