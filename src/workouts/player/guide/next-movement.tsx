import { he } from '@/i18n/he';
import { Card, Row, Stack, space, Txt } from '@/ui';
import type { StudioAppearance } from '../../studio-appearance';
import { StepPoster } from '../media/step-poster';
import { type StepGuide, targetText } from './step-guide';

type NextMovementPreviewProps = {
  guide: StepGuide;
  /** True if the next step doesn't start by itself. */
  isWaiting: boolean;
  appearance: StudioAppearance;
};

/** A preview of the step that follows. */
export function NextMovementPreview({
  guide: { next },
  isWaiting,
  appearance,
}: NextMovementPreviewProps) {
  const { workoutGuide } = he;
  if (!next) {
    return (
      <Txt variant="caption" tone="muted" testID="exercise-last-movement">
        {workoutGuide.lastMovement}
      </Txt>
    );
  }
  return (
    <Card testID="exercise-next-movement">
      <Stack aria-label={`${workoutGuide.nextMovement}: ${next.step.title}`}>
        <Row gap={space.md}>
          <StepPoster mediaKey={next.mediaKey} size={70} appearance={appearance} />
          <Stack gap={2} style={{ flex: 1, minWidth: 0 }}>
            <Txt variant="caption" tone="muted">
              {workoutGuide.nextMovement}
            </Txt>
            <Txt weight="bold">{next.step.title}</Txt>
            <Txt variant="bodySm">{targetText(next.targets)}</Txt>
          </Stack>
        </Row>
        {isWaiting ? (
          <Txt variant="caption" tone="muted">
            {workoutGuide.nextMovementHint}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}
