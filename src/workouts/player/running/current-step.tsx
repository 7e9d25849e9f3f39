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
import type { Place } from '../place';
import { PhasePanel } from './phase-panel';
import { useStepInView } from './use-step-in-view';

type CurrentStepProps = {
  exercise: Exercise;
  guide: StepGuide;
  progress: WorkoutProgress;
  preferences: WorkoutPreferences;
  isFirst: boolean;
  isRunning: boolean;
  isNarrated: boolean;
  onWorkDone: () => void;
  appearance: StudioAppearance;
  /** Between these two it can be seen. */
  page: Place;
  bar: Place;
};

/** Leaves room below the picture for what it shows in words. */
function usePictureSize(): number {
  const { width, height } = useWindowDimensions();
  const { textScale } = useTheme();
  return Math.min(340, width - 88, Math.max(200, (0.38 - 0.08 * textScale) * height));
}

/** What to do now, for how long, and how it looks. Another step needs one of its own. */
export function CurrentStep(props: CurrentStepProps) {
  const { exercise, guide, progress, isRunning, appearance, page, bar, ...timed } = props;
  const { common, workout, workoutStudio } = he;
  const size = usePictureSize();
  const { card, essence } = useStepInView(page, bar);
  const { step, position, total } = guide;
  return (
    <View ref={card}>
      <Card>
        <Stack>
          <PhasePanel {...timed} session={progress.session} step={step} isRunning={isRunning}>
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
            <View ref={essence}>
              <ExerciseGuide guide={guide} presentation="primary" />
            </View>
          </ExerciseMedia>
        </Stack>
      </Card>
    </View>
  );
}
