import { EQUIPMENT_LABELS, type Exercise } from '@/catalogue';
import { fill } from '@/i18n/fill';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { Badge, Button, Card, Divider, Row, Stack, space, Txt } from '@/ui';
import { estimateEffort } from '../../engine/effort-estimate';
import type { useWorkoutSetup } from '../../engine/use-workout-setup';
import { workoutFacts } from '../../library/workout-facts';
import { BodyMap } from './body-map';
import { RunSettings } from './run-settings';
import { StepEditor } from './step-editor';

type DetailsCardProps = {
  exercise: Exercise;
  setup: ReturnType<typeof useWorkoutSetup>;
  isOpen: boolean;
  onToggle: () => void;
};

/** The workout's equipment, start position and warning signs, with the setup panel inside. */
export function DetailsCard({ exercise, setup, isOpen, onToggle }: DetailsCardProps) {
  const { common, workout, workoutLibrary } = he;
  const { level, steps } = workoutFacts(exercise);
  return (
    <Card>
      <Stack gap={space.lg}>
        <Row wrap>
          <Badge
            tone="info"
            label={`${formatNumber(exercise.durationMinutes)} ${common.minutesShort}`}
          />
          <Badge label={steps} />
          <Badge label={level} />
        </Row>
        <Txt>{exercise.summary}</Txt>
        <Button
          variant="secondary"
          label={isOpen ? workoutLibrary.closeSetup : workoutLibrary.openSetup}
          aria-expanded={isOpen}
          onPress={onToggle}
        />
        {isOpen ? (
          <>
            <HideableNumbers>
              <Effort exercise={exercise} />
            </HideableNumbers>
            <Focus exercise={exercise} />
            <Divider />
            <StepEditor exercise={exercise} setup={setup} />
            <Divider />
            <RunSettings setup={setup} />
          </>
        ) : null}
        <Divider />
        <TextBlock
          title={workout.equipmentNeeded}
          text={exercise.equipment.map((kind) => EQUIPMENT_LABELS[kind]).join(' · ')}
        />
        <TextBlock title={workout.player.prepare} text={exercise.startPosition} />
        <Stack gap={space.xs}>
          <Txt weight="bold" tone="danger">
            {workout.player.stopIf}
          </Txt>
          {exercise.stopIf.map((sign) => (
            <Txt key={sign} variant="bodySm">{`· ${sign}`}</Txt>
          ))}
        </Stack>
      </Stack>
    </Card>
  );
}

function TextBlock({ title, text }: { title: string; text: string }) {
  return (
    <Stack gap={space.xs}>
      <Txt weight="bold">{title}</Txt>
      <Txt variant="bodySm">{text}</Txt>
    </Stack>
  );
}

function Effort({ exercise: { intensity, durationMinutes } }: { exercise: Exercise }) {
  const { workout } = he;
  const effort = estimateEffort(intensity, durationMinutes);
  if (!effort) return null;
  const range = fill(workout.effortRange, {
    low: formatNumber(effort.lowKcal),
    high: formatNumber(effort.highKcal),
    // In right-to-left text the two numbers would swap places.
  }).replace(/[\d,]+–[\d,]+/, ltr);
  return (
    <>
      <Divider />
      <Stack gap={space.xs}>
        <Row wrap justify="space-between">
          <Txt variant="h3" weight="bold">
            {workout.effortTitle}
          </Txt>
          <Txt weight="bold">{range}</Txt>
        </Row>
        <Txt variant="caption" tone="muted">
          {workout.effortNote}
        </Txt>
      </Stack>
    </>
  );
}

function Focus({ exercise: { focusAreas } }: { exercise: Exercise }) {
  const { workout } = he;
  const labels = focusAreas.map((area) => workout.muscle[area]);
  return (
    <>
      <Divider />
      <Stack>
        <Txt variant="h3" weight="bold">
          {workout.focusTitle}
        </Txt>
        <BodyMap
          active={focusAreas}
          accessibleSummary={fill(workout.focusSummary, { areas: labels.join(', ') })}
          frontLabel={workout.focusFront}
          backLabel={workout.focusBack}
        />
        <Row wrap>
          {labels.map((label) => (
            <Badge key={label} tone="info" label={label} />
          ))}
        </Row>
      </Stack>
    </>
  );
}
