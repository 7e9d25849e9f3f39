import { fill } from '@/i18n/fill';
import { formatScore } from '@/i18n/format';
import { he } from '@/i18n/he';
import { type DayScore, MOST_SCORE, type ScoreComponent } from '@/store/scoring';
import { Row, Stack, space, Txt } from '@/ui';
import { nameOfHabit } from './habit-name';
import { type StepsConnection, useStepsConnection } from './step-source';

/** A workout that was not done, and one that was not summed up, are both still to be summed up. */
function noteOf({ kind, noteKey }: ScoreComponent, connection: StepsConnection): string {
  const { note } = he.score;
  if (kind === 'workout') return note.workoutPending;
  if (noteKey?.endsWith('Mismatch')) return note.movementMetricMismatch;
  return connection === 'on' ? note.noStepsYet : note.movementPending;
}

/** Why a day has no score: what it still waits for. */
function reasonsOf({ state, components }: DayScore, connection: StepsConnection): string[] {
  const { note, reason } = he.score;
  if (state === 'rest') return [reason.restDay];
  if (state === 'no-plan') return [reason.noPlan];
  const open = components.filter(({ applied, ratio }) => applied && ratio === null);
  const habits = open.filter(({ kind }) => kind === 'habit').map(nameOfHabit);
  return [
    ...open.filter(({ kind }) => kind !== 'habit').map((one) => noteOf(one, connection)),
    ...(habits.length > 0 ? [fill(note.habitsOpen, { title: habits.join(', ') })] : []),
  ];
}

export function DailyScore({ dayScore }: { dayScore: DayScore }) {
  const { score: texts } = he;
  const connection = useStepsConnection();
  const { score } = dayScore;
  if (score !== null) {
    return (
      <Row justify="space-between" align="baseline" wrap>
        <Txt weight="medium">{texts.dailyScore}</Txt>
        <Row align="baseline" gap={space.xs}>
          <Txt variant="h2" weight="black" accessibilityRole="text">
            {formatScore(score)}
          </Txt>
          <Txt variant="caption" tone="muted">
            {fill(texts.outOf, { total: MOST_SCORE })}
          </Txt>
        </Row>
      </Row>
    );
  }
  return (
    <Stack gap={space.xs}>
      <Txt weight="medium">{texts.dailyScore}</Txt>
      {reasonsOf(dayScore, connection).map((reason) => (
        <Txt key={reason} variant="caption" tone="muted">
          {reason}
        </Txt>
      ))}
    </Stack>
  );
}
