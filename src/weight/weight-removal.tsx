import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { RemovalList } from '@/screen/removal-list';
import { useApp } from '@/screen/use-app';
import { removeWeight } from './remove-weight';
import type { WeightPoint } from './weight-timeline';
import { formatWeight } from './weight-unit';

type WeightRemovalProps = { timeline: readonly WeightPoint[]; onDone: () => void };

/** The list of measurements with a delete button for each. */
export function WeightRemoval({ timeline, onDone }: WeightRemovalProps) {
  const { store, session, timeZone } = useApp();
  const hidesNumbers = useHidesNumbers();
  return (
    <RemovalList
      title={he.weightTracking.historyTitle}
      entries={timeline.toReversed().map(({ date, valueKg }) => ({
        id: date,
        title: formatDate(date),
        subtitle: hidesNumbers ? he.today.weightHidden : formatWeight(valueKg),
      }))}
      removeEntry={(date) => removeWeight(store, session.ownerId, date, timeZone)}
      onDone={onDone}
    />
  );
}
