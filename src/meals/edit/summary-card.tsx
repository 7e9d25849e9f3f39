import { he } from '@/i18n/he';
import { mealItemHasMissingNutrition, totalKnownNutrition } from '@/store/nutrients';
import { Badge } from '@/ui';
import { listedSlot } from '../meal-time';
import { MealCaptureSummary } from '../nutrition/meal-capture-summary';
import type { MealForm } from './use-meal-form';

/** The meal's total nutrition, which also follows numbers that are being typed. */
export function SummaryCard({ form: { meal, editor } }: { form: MealForm }) {
  const { journal, meal: texts, uiJournal } = he;
  const { items } = editor.effective;
  return (
    <MealCaptureSummary
      name="meal"
      caption={uiJournal.mealSummary}
      totals={totalKnownNutrition(items)}
      badges={
        <>
          <Badge tone="info" label={journal[listedSlot(meal.slot)]} />
          {items.some(mealItemHasMissingNutrition) ? (
            <Badge tone="warning" label={texts.partialNutrition} />
          ) : null}
        </>
      }
    />
  );
}
