import { useState } from 'react';
import { type Exercise, isReadyForGeneralUse } from '@/catalogue';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { Banner, Button, Card, Deferred, Screen, Stack, space } from '@/ui';
import type { WorkoutFeedback } from '../../engine/use-workout-feedback';
import type { useWorkoutSetup } from '../../engine/use-workout-setup';
import type { StudioAppearance } from '../../studio-appearance';
import { AudioSettings } from '../running/audio-settings';
import type { WorkoutSession } from '../session/use-workout-session';
import { DetailsCard } from './details-card';
import { PreviewCard } from './preview-card';
import { StudioCard } from './studio-card';

type IntroViewProps = {
  exercise: Exercise;
  session: WorkoutSession;
  feedback: WorkoutFeedback;
  appearance: StudioAppearance;
  setup: ReturnType<typeof useWorkoutSetup>;
};

/** The workout before it begins: what it is, a preview of its steps, and its settings. */
export function IntroView({ exercise, session, feedback, appearance, setup }: IntroViewProps) {
  const { profile, workout } = he;
  const [isSetupOpen, setSetupOpen] = useState(false);
  const isReviewed = isReadyForGeneralUse(exercise);
  return (
    <Screen>
      <SubScreenHeader title={exercise.name} subtitle={workout.player.ready} />
      <Stack gap={space.lg}>
        <StudioCard exercise={exercise} />
        {isReviewed ? (
          <Banner tone="success" title={workout.reviewed} body={workout.reviewedBody} />
        ) : (
          <Banner tone="warning" title={workout.notReviewed} body={workout.notReviewedBody} />
        )}
        {exercise.requiresEquipmentConfirmation ? (
          <Banner title={profile.equipmentBandsTypeHint} />
        ) : null}
        <StartButton isReviewed={isReviewed} session={session} />
        <Deferred>
          <PreviewCard exercise={exercise} appearance={appearance} />
          <DetailsCard
            exercise={exercise}
            setup={setup}
            isOpen={isSetupOpen}
            onToggle={() => setSetupOpen(!isSetupOpen)}
          />
          {isSetupOpen ? <AudioSettings feedback={feedback} /> : null}
        </Deferred>
      </Stack>
    </Screen>
  );
}

/** The start button. A workout without a professional review has to be acknowledged first. */
function StartButton({ isReviewed, session }: { isReviewed: boolean; session: WorkoutSession }) {
  const { workout, workoutStudio } = he;
  const [isAcknowledged, acknowledge] = useState(isReviewed);
  if (!isAcknowledged) {
    return (
      <Card variant="outline">
        <Button
          variant="secondary"
          label={workout.acknowledgeNotReviewed}
          onPress={() => acknowledge(true)}
        />
      </Card>
    );
  }
  return (
    <>
      <Button
        size="lg"
        label={workout.start}
        loading={session.isBusy}
        onPress={session.beginWorkout}
      />
      {session.hasFailed ? <Banner tone="danger" title={workoutStudio.saveSessionError} /> : null}
    </>
  );
}
