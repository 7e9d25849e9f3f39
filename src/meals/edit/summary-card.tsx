import { he } from '@/i18n/he';
import { hasMissingNutrition, totalNutrition } from '@/store/nutrients';
import { Badge } from '@/ui';
import { listedSlot } from '../meal-time';
import { NutritionCard } from '../nutrition/nutrition-card';
import type { MealForm } from './use-meal-form';

/** What the whole meal holds, also while something is being typed. */
export function SummaryCard({ form: { meal, editor } }: { form: MealForm }) {
  const { journal, meal: texts, uiJournal } = he;
  const { items } = editor.current;
  return (
    <NutritionCard
      name="meal"
      caption={uiJournal.mealSummary}
      totals={totalNutrition(items)}
      badges={
        <>
          <Badge tone="info" label={journal[listedSlot(meal.slot)]} />
          {items.some(hasMissingNutrition) ? (
            <Badge tone="warning" label={texts.partialNutrition} />
          ) : null}
        </>
      }
    />
  );
}
