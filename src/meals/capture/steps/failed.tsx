import { textForAiReason } from '@/ai/ai-errors';
import { he } from '@/i18n/he';
import { StateView, Txt } from '@/ui';
import type { MealCapture } from '../use-meal-capture';

export function Failed({ capture }: { capture: MealCapture }) {
  const { common, journal, meal } = he;
  const why = capture.reason && textForAiReason(capture.reason);
  return (
    <>
      <StateView
        state="error"
        title={meal.failedTitle}
        body={why ?? meal.failedBody}
        actionLabel={common.retry}
        onAction={capture.retry}
        secondaryLabel={journal.manualMeal}
        onSecondary={capture.enterByHandInstead}
      />
      {why ? (
        <Txt variant="caption" tone="faint">
          {why}
        </Txt>
      ) : null}
    </>
  );
}
