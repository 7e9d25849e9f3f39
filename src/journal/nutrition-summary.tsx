import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MealCaptureSummary } from '@/meals/nutrition/meal-capture-summary';
import { useApp } from '@/screen/use-app';
import { totalsFromMeals } from '@/store/meals';
import { mealItemHasMissingNutrition } from '@/store/nutrients';
import { Badge, ProgressBar, Txt, useTheme, withAlpha } from '@/ui';
import type { JournalDay } from './read-journal';

/** The totals of the day's confirmed meals, compared with the goals. */
export function NutritionSummary({ day: { meals, goals } }: { day: JournalDay }) {
  const { session } = useApp();
  const { common, goals: goalTexts, journal, meal: mealTexts, uiJournal } = he;
  const { colors } = useTheme();
  const totals = totalsFromMeals(meals);
  const isPartial = meals.some(
    ({ meal, items }) => meal.status === 'confirmed' && items.some(mealItemHasMissingNutrition),
  );
  return (
    <MealCaptureSummary
      name="journal"
      caption={uiJournal.caloriesToday}
      totals={totals}
      proteinGoal={goals.proteinG}
      badges={
        <>
          {session.isDemo ? <Badge tone="demo" label={common.exampleOnly} /> : null}
          {goals.kcal || goals.proteinG ? <Badge label={goalTexts.sourceUser} /> : null}
          {isPartial ? <Badge tone="warning" label={mealTexts.partialNutrition} /> : null}
        </>
      }
    >
      {goals.kcal ? (
        <ProgressBar
          height={6}
          ratio={Math.min(1, (totals.kcal ?? 0) / goals.kcal)}
          color={colors.onBrandSurface}
          trackColor={withAlpha(colors.onBrandSurface, 0.2)}
          accessibilityLabel={journal.calories}
        />
      ) : null}
      <Txt variant="caption" tone="onBrandMuted">
        {goals.kcal
          ? `${common.of} ${formatNumber(goals.kcal)} ${common.kcal}`
          : uiJournal.confirmedOnly}
      </Txt>
    </MealCaptureSummary>
  );
}
