import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { RemovalList } from '../removal-list';
import { removeWeighing } from '../remove-weighing';
import type { WeightPoint } from '../weight-timeline';
import { formatWeight } from './format-weight';

type WeightRemovalProps = { timeline: readonly WeightPoint[]; onDone: () => void };

/** For a weighing with a slip of the finger in it, or of somebody else. */
export function WeightRemoval({ timeline, onDone }: WeightRemovalProps) {
  const { settings, strings, store, session, timeZone, reloadProfile, refresh } = useApp();
  return (
    <RemovalList
      title={strings.weightTracking.historyTitle}
      entries={timeline.toReversed().map(({ date, valueKg }) => ({
        id: date,
        title: formatDate(date),
        subtitle: settings.hideNumbers ? strings.today.weightHidden : formatWeight(valueKg),
      }))}
      take={(date) => removeWeighing(store, session.ownerId, date, timeZone)}
      tellOfNews={async () => {
        await reloadProfile();
        refresh();
      }}
      onDone={onDone}
    />
  );
}
