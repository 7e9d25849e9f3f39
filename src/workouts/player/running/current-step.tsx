import { useWindowDimensions } from 'react-native';
import { motionFor } from '@/figure/motions';
import { useApp } from '@/shell/use-app';
import type { WorkoutProgress } from '@/store/workout-progress';
import { Badge, Card, Row, Stack, space, Txt } from '@/ui';
import type { Exercise } from '../../catalogue';
import type { WorkoutPreferences } from '../../engine/workout-preferences';
import type { StudioAppearance } from '../../studio-appearance';
import { ExerciseGuide } from '../guide/exercise-guide';
import type { StepGuide } from '../guide/step-guide';
import { ExerciseMedia } from '../media/exercise-media';
import { PhasePanel } from './phase-panel';

type CurrentStepProps = {
  exercise: Exercise;
  guide: StepGuide;
  progress: WorkoutProgress;
  preferences: WorkoutPreferences;
  isFirst: boolean;
  isRunning: boolean;
  onWorkDone: () => void;
  appearance: StudioAppearance;
};

/** What to do now, for how long, and how it looks. */
export function CurrentStep(props: CurrentStepProps) {
  const { exercise, guide, progress, isRunning, appearance, ...timed } = props;
  const { common, workout, workoutStudio } = useApp().strings;
  const { step, position, total } = guide;
  return (
    <Card>
      <Stack>
        <Stack gap={space.xs}>
          <Row wrap justify="space-between">
            <Txt variant="caption" weight="medium" tone="info">
              {`${workoutStudio.currentStep} · ${position + 1} ${common.of} ${total}`}
            </Txt>
            {progress.completedStepIndexes.includes(step.index) ? (
              <Badge tone="success" label={workoutStudio.completed} />
            ) : null}
          </Row>
          <PhasePanel {...timed} session={progress.session} step={step} isRunning={isRunning} />
        </Stack>
        <ExerciseMedia
          exerciseId={exercise.id}
          stepIndex={step.index}
          motion={motionFor(exercise.id, step.index)}
          paused={!isRunning}
          size={Math.min(340, useWindowDimensions().width - 88)}
          accessibilityLabel={`${workout.player.motionLabel}: ${step.instruction}`}
          appearance={appearance}
        />
        <ExerciseGuide guide={guide} presentation="primary" />
      </Stack>
    </Card>
  );
}
