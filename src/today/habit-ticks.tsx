import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { markHabit } from '@/store/habit-logs';
import type { DayScore, ScoreComponent } from '@/store/scoring';
import { Banner, Chip, ChoiceMark, Row, Stack } from '@/ui';

/** The habits of the plan, which count as soon as they are ticked off. */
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

/** Each is written by itself: whoever ticks off both does not wait between them. */
function HabitTick({ habit, date }: { habit: ScoreComponent; date: string }) {
  const { key, ratio, status } = habit;
  const { store, session } = useApp();
  const { reviewPlan, daySummary } = he.habit;
  const isDone = ratio === 1;
  const { run: tick, failure } = useAction(async () => {
    const deed = { ownerId: session.ownerId, date, habitId: key.replace('habit:', '') };
    await markHabit(store, deed, !isDone);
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
