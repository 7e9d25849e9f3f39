import { useState } from 'react';
import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import type { DateKey } from '@/store/days';
import { Banner, Button, Chip, ListRow, SectionHeader, Stack, StateView, space, Txt } from '@/ui';
import { LongList } from '../long-list';
import { removeWeighing } from '../remove-weighing';
import { useRemoval } from '../use-removal';
import type { WeightPoint } from '../weight-timeline';
import { formatWeight } from './format-weight';

/** Every weighing, the newest first: a wrong one can be taken out, and brought back. */
export function WeightHistory({ timeline }: { timeline: readonly WeightPoint[] }) {
  const { settings, strings, store, session, timeZone, reloadProfile, refresh } = useApp();
  const { common, states, today, weightTracking } = strings;
  const [isEditing, setEditing] = useState(false);
  const { remove, undo, hasFailed } = useRemoval(
    (date: DateKey) => removeWeighing(store, session.ownerId, date, timeZone),
    async () => {
      await reloadProfile();
      refresh();
    },
  );
  return (
    <Stack gap={space.sm}>
      {timeline.length === 0 ? (
        <StateView state="empty" title={weightTracking.historyEmpty} />
      ) : (
        <Stack gap={0}>
          <SectionHeader
            title={weightTracking.historyTitle}
            action={isEditing ? common.done : common.edit}
            onAction={() => setEditing(!isEditing)}
          />
          <LongList items={timeline.toReversed()} few={10}>
            {({ date, valueKg }) => {
              const { hideNumbers } = settings;
              const value = hideNumbers ? today.weightHidden : formatWeight(valueKg);
              return (
                <ListRow
                  title={formatDate(date)}
                  subtitle={isEditing || hideNumbers ? value : undefined}
                  trailing={
                    isEditing ? (
                      <Chip
                        tone="danger"
                        label={common.delete}
                        accessibilityLabel={`${common.delete}: ${formatDate(date)}`}
                        onPress={() => remove(date)}
                      />
                    ) : hideNumbers ? null : (
                      <Txt weight="bold">{value}</Txt>
                    )
                  }
                />
              );
            }}
          </LongList>
        </Stack>
      )}
      {hasFailed ? <Banner tone="warning" title={states.errorTitle} /> : null}
      {undo ? <Button variant="ghost" label={common.undo} onPress={undo} /> : null}
    </Stack>
  );
}
