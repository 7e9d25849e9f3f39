import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { DeleteChip } from '@/screen/delete-chip';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { LongList } from '@/screen/long-list';
import { useApp } from '@/screen/use-app';
import { ListRow, SectionHeader, Stack, StateView } from '@/ui';
import { removeWeight } from './remove-weight';
import type { WeightPoint } from './weight-timeline';
import { formatWeight } from './weight-unit';

/** All measurements, newest first. */
export function WeightHistory({ timeline }: { timeline: readonly WeightPoint[] }) {
  const { store, session, timeZone } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { today, weightTracking } = he;
  return (
    <Stack gap={0}>
      <SectionHeader title={weightTracking.historyTitle} />
      {timeline.length === 0 ? (
        <StateView state="empty" title={weightTracking.historyEmpty} />
      ) : (
        <LongList items={timeline.toReversed()} few={10}>
          {({ date, valueKg }) => (
            <ListRow
              title={formatDate(date)}
              subtitle={hidesNumbers ? today.weightHidden : formatWeight(valueKg)}
              trailing={
                <DeleteChip
                  name={formatDate(date)}
                  onDelete={() => removeWeight(store, session.ownerId, date, timeZone)}
                />
              }
            />
          )}
        </LongList>
      )}
    </Stack>
  );
}
