import { fill } from '@/i18n/fill';
import { formatScore } from '@/i18n/format';
import { he } from '@/i18n/he';
import { type DayScore, MOST_SCORE, type ScoreComponent } from '@/store/scoring';
import { Row, Stack, space, Txt } from '@/ui';

/** A workout that was not done, and one that was not summed up, are both still to be summed up. */
function noteOf({ kind, noteKey }: ScoreComponent): string {
  const { note } = he.score;
  if (kind === 'workout') return note.workoutPending;
  if (kind === 'habit') return note.habitPending;
  return noteKey?.endsWith('Mismatch') ? note.movementMetricMismatch : note.movementPending;
}

/** Why a day has no score: what it still waits for, each thing once. */
function reasonsOf({ state, components }: DayScore): string[] {
  const { reason } = he.score;
  if (state === 'rest') return [reason.restDay];
  if (state === 'no-plan') return [reason.noPlan];
  const open = components.filter(({ applied, ratio }) => applied && ratio === null);
  return [...new Set(open.map(noteOf))];
}

export function DailyScore({ dayScore }: { dayScore: DayScore }) {
  const { score: texts } = he;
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
      {reasonsOf(dayScore).map((reason) => (
        <Txt key={reason} variant="caption" tone="muted">
          {reason}
        </Txt>
      ))}
    </Stack>
  );
}
