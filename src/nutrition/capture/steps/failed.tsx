import { useApp } from '@/shell/use-app';
import { StateView } from '@/ui';
import { textForAiReason } from '../../ai-errors';
import type { MealCapture } from '../use-meal-capture';

export function Failed({ capture }: { capture: MealCapture }) {
  const { strings } = useApp();
  const { common, journal, meal } = strings;
  return (
    <StateView
      state="error"
      title={meal.failedTitle}
      body={capture.reason ? textForAiReason(strings, capture.reason) : meal.failedBody}
      actionLabel={common.retry}
      onAction={capture.retry}
      secondaryLabel={journal.manualMeal}
      onSecondary={capture.enterByHandInstead}
    />
  );
}
