import { textForAiReason } from '@/ai/ai-errors';
import { he } from '@/i18n/he';
import { StateView, Txt } from '@/ui';
import type { MealCapture } from '../use-meal-capture';

export function Failed({ capture }: { capture: MealCapture }) {
  const { common, journal, meal } = he;
  const reasonText = capture.reason && textForAiReason(capture.reason);
  return (
    <>
      <StateView
        state="error"
        title={meal.failedTitle}
        body={reasonText ?? meal.failedBody}
        actionLabel={common.retry}
        onAction={capture.retry}
        secondaryLabel={journal.manualMeal}
        onSecondary={capture.enterByHandInstead}
      />
      {reasonText ? (
        <Txt variant="caption" tone="faint">
          {reasonText}
        </Txt>
      ) : null}
    </>
  );
}
