import { formatClock, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { WorkoutSessionRow } from '@/store/tables/workouts';
import type { WorkoutProgress } from '@/store/workout-progress';
import { Badge, ProgressBar, Row, Stack, space, Txt } from '@/ui';
import { trackedSteps } from '../session/tracked-steps';
import { useActiveTime } from './use-active-time';

type StatusBlockProps = { progress: WorkoutProgress; order: readonly number[] };

/** The whole workout's time, state and completed steps. */
export function StatusBlock({ progress, order }: StatusBlockProps) {
  const { common, workout, workoutStudio } = he;
  const done = progress.completedStepIndexes.length;
  const total = trackedSteps(progress, order).size;
  const text = [done, common.of, total, workoutStudio.completed].join(' ');
  const isActive = progress.session.state === 'active';
  return (
    <Stack gap={space.xs}>
      <Row wrap justify="space-between">
        <TotalTime session={progress.session} />
        <Badge
          tone={isActive ? 'success' : 'warning'}
          label={isActive ? workout.player.stateActive : workout.player.statePaused}
        />
      </Row>
      <ProgressBar ratio={done / total} accessibilityLabel={text} />
      {/* The progress bar's label says the same. */}
      <Txt aria-hidden variant="caption" tone="muted">
        {text}
      </Txt>
    </Stack>
  );
}

function TotalTime({ session }: { session: WorkoutSessionRow }) {
  const { workoutContinuity } = he;
  const activeMs = useActiveTime(session);
  return (
    <Row wrap>
      <Txt variant="bodySm" tone="muted">
        {workoutContinuity.totalTime}
      </Txt>
      <Txt weight="bold" style={{ fontVariant: ['tabular-nums'] }}>
        {ltr(formatClock(Math.floor(activeMs / 1000)))}
      </Txt>
    </Row>
  );
}
