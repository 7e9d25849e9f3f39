import { useRouter } from 'expo-router';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import type { WorkoutProgress } from '@/store/workout-progress';
import { Card, Screen, Stack, StateView, space, Txt } from '@/ui';
import { trackedSteps } from './session/tracked-steps';

type DoneViewProps = { progress: WorkoutProgress; order: readonly number[] };

/** Confirms that the workout was saved. */
export function DoneView({ progress, order }: DoneViewProps) {
  const { common, workout, workoutStudio } = he;
  const router = useRouter();
  const done = progress.completedStepIndexes.length;
  const total = trackedSteps(progress, order).size;
  return (
    <Screen>
      <SubScreenHeader title={workout.player.confirmed} />
      <Stack gap={space.lg}>
        <Card>
          <Stack gap={space.xs}>
            <Txt variant="h2" weight="bold">
              {workoutStudio.completionTitle}
            </Txt>
            <Txt tone="muted">{workoutStudio.completionBody}</Txt>
          </Stack>
        </Card>
        <StateView
          state="success"
          title={workout.player.confirmed}
          body={`${done} ${common.of} ${counted(total, 'stages')}`}
          actionLabel={common.done}
          onAction={() => router.dismissTo('/')}
        />
      </Stack>
    </Screen>
  );
}
