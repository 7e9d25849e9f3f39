import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { DeleteChip } from '@/screen/delete-chip';
import { LongList } from '@/screen/long-list';
import { useApp } from '@/screen/use-app';
import { ANALYTES } from '@/store/analytes';
import type { LabTrend } from '@/store/lab-trends';
import { ListRow, SectionHeader, Stack } from '@/ui';
import { formatLabValue } from '../format-value';
import { removeLabResult } from '../remove-lab-result';

type ValueListProps = { trends: readonly LabTrend[]; onDone: () => void };

/** All values, newest first, each with a button that deletes it. */
export function ValueList({ trends, onDone }: ValueListProps) {
  const { session, store } = useApp();
  useBackButton(true, onDone);
  const values = trends
    .flatMap(({ analyteId, points }) =>
      points.map((point) => ({
        id: point.resultId,
        name: ANALYTES[analyteId].nameHe,
        analyteId,
        point,
      })),
    )
    .sort((a, b) => b.point.sampledAt.localeCompare(a.point.sampledAt));
  return (
    <Stack gap={0}>
      <SectionHeader title={he.uiJournal.measurements} action={he.common.done} onAction={onDone} />
      <LongList items={values} few={20}>
        {({ id, name, analyteId, point }) => {
          const value = `${formatDate(point.sampledAt)} · ${formatLabValue(analyteId, point)}`;
          return (
            <ListRow
              title={name}
              subtitle={value}
              trailing={
                <DeleteChip
                  name={`${name}, ${value}`}
                  onDelete={() => removeLabResult(store, session.ownerId, id)}
                />
              }
            />
          );
        }}
      </LongList>
    </Stack>
  );
}
