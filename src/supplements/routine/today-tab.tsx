import { he } from '@/i18n/he';
import { Stack, StateView, space } from '@/ui';
import { DoseList } from './dose-list';
import { EmptyRoutine } from './empty-routine';
import { SummaryCard } from './summary-card';
import type { TabProps } from './use-routine';

/** The doses of the chosen day, which is today at first. */
export function TodayTab({ routine, day }: TabProps) {
  const { supplements } = he;
  const { items, doses, shownDoses, date } = day;
  if (items.length === 0) return <EmptyRoutine />;
  return (
    <Stack gap={space.lg}>
      <SummaryCard doses={doses} />
      {doses.length === 0 ? (
        <StateView state="empty" title={supplements.noDueToday} body={supplements.noDueTodayBody} />
      ) : null}
      <DoseList key={`${date} ${routine.focusCount}`} doses={shownDoses} routine={routine} />
    </Stack>
  );
}
