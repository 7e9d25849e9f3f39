import { useState } from 'react';
import { formatDate } from '@/i18n/format';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { ANALYTES } from '@/store/analytes';
import type { LabTrend } from '@/store/lab-trends';
import type { Change } from '@/store/types';
import { Banner, Button, Chip, ListRow, SectionHeader, Stack, space, Txt } from '@/ui';
import { LongList } from '../../long-list';
import { formatLabValue } from '../format-value';
import { bringLabResultBack, removeLabResult } from '../remove-lab-result';

/** Every value by itself, the newest first: a wrong one can be taken out, and brought back. */
export function ValueList({ trends }: { trends: readonly LabTrend[] }) {
  const { common, labs, uiJournal } = useApp().strings;
  const [isEditing, setEditing] = useState(false);
  const { remove, undo, hasFailed } = useRemoval();
  const values = trends
    .flatMap(({ analyteId, points }) =>
      points.map((point) => ({ id: point.resultId, analyteId, point })),
    )
    .toSorted((a, b) => b.point.sampledAt.localeCompare(a.point.sampledAt));
  if (values.length === 0 && !undo) return null;
  return (
    <Stack gap={space.sm}>
      <Stack gap={0}>
        <SectionHeader
          title={uiJournal.measurements}
          action={isEditing ? common.done : common.edit}
          onAction={() => setEditing(!isEditing)}
        />
        <LongList items={values} few={3}>
          {({ id, analyteId, point }) => {
            const title = ANALYTES[analyteId].nameHe;
            const value = formatLabValue(analyteId, point);
            const date = formatDate(point.sampledAt);
            return (
              <ListRow
                title={title}
                subtitle={isEditing ? `${date} · ${value}` : date}
                trailing={
                  isEditing ? (
                    <Chip
                      tone="danger"
                      label={common.delete}
                      accessibilityLabel={`${common.delete}: ${title}, ${value}, ${date}`}
                      onPress={() => remove(id)}
                    />
                  ) : (
                    <Txt weight="bold">{value}</Txt>
                  )
                }
              />
            );
          }}
        </LongList>
      </Stack>
      {hasFailed ? <Banner tone="warning" title={labs.saveFailedTitle} /> : null}
      {undo ? <Button variant="ghost" label={common.undo} onPress={undo} /> : null}
    </Stack>
  );
}

function useRemoval() {
  const { store, session, refresh } = useApp();
  const { ownerId } = session;
  const [removed, setRemoved] = useState<Change[]>([]);
  const removing = useAction(async (id: string) => {
    setRemoved(await removeLabResult(store, ownerId, id));
    refresh();
  });
  const undoing = useAction(async () => {
    await bringLabResultBack(store, ownerId, removed);
    setRemoved([]);
    refresh();
  });
  return {
    remove: removing.run,
    undo: removed.length > 0 ? undoing.run : null,
    hasFailed: removing.failure !== null || undoing.failure !== null,
  };
}
