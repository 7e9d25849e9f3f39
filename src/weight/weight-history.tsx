import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { DayRow } from '@/screen/day-row';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { LongList } from '@/screen/long-list';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import {
  Button,
  Card,
  DayChoice,
  ListRow,
  SectionHeader,
  Stack,
  StateView,
  space,
  Txt,
} from '@/ui';
import type { WeightPoint } from './weight-timeline';
import { formatWeight } from './weight-unit';

/** Fewer are soon scrolled through. */
const MANY = 30;

/** Those up to a day of one's choice; null leaves out none. */
export const listedWeights = (timeline: readonly WeightPoint[], last: DateKey | null) =>
  last === null ? timeline : timeline.filter(({ date }) => date <= last);

type WeightHistoryProps = {
  timeline: readonly WeightPoint[];
  last: DateKey | null;
  onListUntil: (last: DateKey | null) => void;
  onEdit: () => void;
};

/** Every weighing, the newest first, from today or from an earlier day back. */
export function WeightHistory({ timeline, last, onListUntil, onEdit }: WeightHistoryProps) {
  const { today } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { common, weightTracking } = he;
  if (timeline.length === 0) {
    return <StateView state="empty" title={weightTracking.historyEmpty} />;
  }
  const listed = listedWeights(timeline, last);
  return (
    <Stack gap={0}>
      <SectionHeader title={weightTracking.historyTitle} action={common.edit} onAction={onEdit} />
      <Stack gap={space.sm}>
        {timeline.length > MANY ? (
          <Card padded={false} style={{ padding: space.xs }}>
            <DayChoice
              day={last ?? today}
              today={today}
              onChoose={(day) => onListUntil(day < today ? day : null)}
            />
            {last ? (
              <Button
                variant="ghost"
                label={he.supplements.backToday}
                onPress={() => onListUntil(null)}
              />
            ) : null}
          </Card>
        ) : null}
        {listed.length > 0 ? (
          <LongList items={listed.toReversed()} few={10}>
            {({ date, valueKg }) =>
              hidesNumbers ? (
                <ListRow title={formatDate(date)} subtitle={he.today.weightHidden} />
              ) : (
                <DayRow date={date}>
                  <Txt weight="bold">{formatWeight(valueKg)}</Txt>
                </DayRow>
              )
            }
          </LongList>
        ) : (
          <StateView state="empty" title={common.noData} />
        )}
      </Stack>
    </Stack>
  );
}
