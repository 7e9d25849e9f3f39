import { textForAiReason } from '@/ai/ai-errors';
import { he } from '@/i18n/he';
import { StateView } from '@/ui';
import type { MealCapture } from '../use-meal-capture';

export function Failed({ capture }: { capture: MealCapture }) {
  const { common, journal, meal } = he;
  return (
    <StateView
      state="error"
      title={meal.failedTitle}
      body={capture.reason ? textForAiReason(capture.reason) : meal.failedBody}
      actionLabel={common.retry}
      onAction={capture.retry}
      secondaryLabel={journal.manualMeal}
      onSecondary={capture.enterByHandInstead}
    />
  );
}
