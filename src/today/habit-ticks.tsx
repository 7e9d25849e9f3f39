import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { markHabit } from '@/store/habit-logs';
import type { DayScore, ScoreComponent } from '@/store/scoring';
import { Banner, Chip, ChoiceMark, Row, Stack, space, Txt } from '@/ui';
import { nameOfHabit } from './habit-name';

/** The habits of the plan, which count as soon as they are ticked off. */
export function HabitTicks({ dayScore: { date, components } }: { dayScore: DayScore }) {
  const { score } = he;
  const habits = components.filter(({ kind }) => kind === 'habit');
  return (
    <Stack gap={space.sm}>
      <Txt weight="medium">{score.habits}</Txt>
      <Row wrap align="flex-start">
        {habits.map((habit) => (
          <HabitTick key={habit.key} habit={habit} date={date} />
        ))}
      </Row>
    </Stack>
  );
}

/** Each is written by itself: whoever ticks off both does not wait between them. */
function HabitTick({ habit, date }: { habit: ScoreComponent; date: string }) {
  const { key, ratio } = habit;
  const { store, session } = useApp();
  const isDone = ratio === 1;
  const { run: tick, failure } = useAction(async () => {
    const deed = { ownerId: session.ownerId, date, habitId: key.replace('habit:', '') };
    await markHabit(store, deed, !isDone);
  });
  return (
    <Stack>
      <Chip
        label={nameOfHabit(habit)}
        selected={isDone}
        icon={<ChoiceMark role="checkbox" selected={isDone} />}
        onPress={tick}
      />
      {failure ? <Banner tone="warning" title={he.habit.notSaved} /> : null}
    </Stack>
  );
}
