import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { markHabit } from '@/store/habit-logs';
import type { DayScore, ScoreComponent } from '@/store/scoring';
import { Banner, Chip, ChoiceMark, Row, Stack } from '@/ui';

/** The habits of the day's plan, as chips to mark as done. */
export function HabitTicks({ dayScore: { date, components } }: { dayScore: DayScore }) {
  const habits = components.filter(({ kind }) => kind === 'habit');
  return (
    <Row wrap align="flex-start">
      {habits.map((habit) => (
        <HabitTick key={habit.key} habit={habit} date={date} />
      ))}
    </Row>
  );
}

/** Has its own action, so that two habits can be marked without waiting. */
function HabitTick({ habit, date }: { habit: ScoreComponent; date: string }) {
  const { key, ratio, status } = habit;
  const { store, session } = useApp();
  const { reviewPlan, daySummary } = he.habit;
  const isDone = ratio === 1;
  const { run: tick, failure } = useAction(async () => {
    const planned = { ownerId: session.ownerId, date, habitId: key.replace('habit:', '') };
    await markHabit(store, planned, !isDone);
  });
  return (
    <Stack>
      <Chip
        label={key.endsWith('review-plan') ? reviewPlan : daySummary}
        selected={isDone}
        tone={status === 'measured' ? 'success' : 'warning'}
        icon={<ChoiceMark role="checkbox" selected={isDone} />}
        onPress={tick}
      />
      {failure ? <Banner tone="warning" title={he.common.notSaved} /> : null}
    </Stack>
  );
}
