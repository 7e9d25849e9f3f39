import { he } from '@/i18n/he';
import type { WorkoutProgress } from '@/store/workout-progress';
import { Banner } from '@/ui';

/** Asks to confirm the steps of an older session, which stored only their number. */
export function LegacyProgressBanner({ progress }: { progress: WorkoutProgress }) {
  const { workoutContinuity } = he;
  if (progress.legacyCompletedUnits === 0) return null;
  return (
    <Banner
      tone="warning"
      title={workoutContinuity.legacyTitle}
      body={workoutContinuity.legacyBody}
    />
  );
}
