import { useWindowDimensions, View } from 'react-native';
import type { Exercise } from '@/catalogue';
import { motionFor } from '@/figure/motions';
import { he } from '@/i18n/he';
import type { WorkoutProgress } from '@/store/workout-progress';
import { Badge, Card, Stack, Txt, useTheme } from '@/ui';
import type { WorkoutPreferences } from '../../engine/workout-preferences';
import type { StudioAppearance } from '../../studio-appearance';
import { ExerciseGuide } from '../guide/exercise-guide';
import { type StepGuide, targetText } from '../guide/step-guide';
import { ExerciseMedia } from '../media/exercise-media';
import type { ViewRef } from '../view-ref';
import { PhasePanel } from './phase-panel';
import { useScrollToStep } from './use-scroll-to-step';

type CurrentStepProps = {
  exercise: Exercise;
  guide: StepGuide;
  progress: WorkoutProgress;
  preferences: WorkoutPreferences;
  isFirst: boolean;
  isRunning: boolean;
  onWorkDone: () => void;
  appearance: StudioAppearance;
  /** The top of the page and the bar at the bottom, between which the step has to fit. */
  page: ViewRef;
  bar: ViewRef;
};

/** Leaves room below the picture for the instructions. */
function usePictureSize(): number {
  const { width, height } = useWindowDimensions();
  const { textScale } = useTheme();
  return Math.min(340, width - 88, Math.max(200, (0.38 - 0.08 * textScale) * height));
}

/** The current step: its phase, picture and instructions. Needs the step as its `key`. */
export function CurrentStep(props: CurrentStepProps) {
  const { exercise, guide, progress, isRunning, appearance, page, bar, ...phaseProps } = props;
  const { common, workout, workoutStudio } = he;
  const size = usePictureSize();
  const { card, instructions } = useScrollToStep(page, bar);
  const { step, position, total } = guide;
  return (
    <View ref={card}>
      <Card>
        <Stack>
          <PhasePanel {...phaseProps} session={progress.session} step={step} isRunning={isRunning}>
            <Txt variant="caption" weight="medium" tone="info" style={{ flexShrink: 1 }}>
              {[
                workoutStudio.currentStep,
                `${position + 1} ${common.of} ${total}`,
                targetText(guide.targets),
              ].join(' · ')}
            </Txt>
            {progress.completedStepIndexes.includes(step.index) ? (
              <Badge tone="success" label={workoutStudio.completed} />
            ) : null}
          </PhasePanel>
          <ExerciseMedia
            exerciseId={exercise.id}
            stepIndex={step.index}
            motion={motionFor(exercise.id, step.index)}
            paused={!isRunning}
            size={size}
            accessibilityLabel={`${workout.player.motionLabel}: ${step.instruction}`}
            appearance={appearance}
          >
            <View ref={instructions}>
              <ExerciseGuide guide={guide} presentation="primary" />
            </View>
          </ExerciseMedia>
        </Stack>
      </Card>
    </View>
  );
}
