import { StyleSheet } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { hasMissingNutrition } from '@/nutrition/items/nutrients';
import { NutritionMetric } from '@/nutrition/items/nutrition-metric';
import { useApp } from '@/shell/use-app';
import { totalsFromMeals } from '@/store/meals';
import { Badge, Card, ProgressBar, Row, Stack, space, Txt, useTheme, withAlpha } from '@/ui';
import type { JournalDay } from './read-journal';

export function NutritionSummary({ day: { meals, goals } }: { day: JournalDay }) {
  const { session, strings } = useApp();
  const { common, goals: goalTexts, journal, meal: mealTexts, uiJournal } = strings;
  const { colors } = useTheme();
  const totals = totalsFromMeals(meals);
  const isPartial = meals.some(
    ({ meal, items }) => meal.status === 'confirmed' && items.some(hasMissingNutrition),
  );
  const isOwnGoal = goals.kcal !== null || goals.proteinG !== null;
  return (
    <Card variant="brand" testID="journal-nutrition-summary" style={styles.card}>
      <Stack>
        <Row wrap justify="space-between" align="flex-end">
          <Stack gap={0}>
            <Txt variant="caption" tone="onBrandMuted">
              {uiJournal.caloriesToday}
            </Txt>
            <Row wrap align="baseline" gap={space.xs}>
              <Txt
                testID="journal-calories-total"
                variant="display"
                weight="black"
                tone="onBrand"
                accessibilityRole="text"
              >
                {formatNumber(totals.kcal)}
              </Txt>
              <Txt tone="onBrandMuted">{common.kcal}</Txt>
            </Row>
          </Stack>
          {session.isDemo || isOwnGoal || isPartial ? (
            <Row wrap>
              {session.isDemo ? <Badge tone="demo" label={common.exampleOnly} /> : null}
              {isOwnGoal ? <Badge label={goalTexts.sourceUser} /> : null}
              {isPartial ? <Badge tone="warning" label={mealTexts.partialNutrition} /> : null}
            </Row>
          ) : null}
        </Row>
        {goals.kcal === null ? null : (
          <ProgressBar
            height={6}
            ratio={Math.min(1, totals.kcal / goals.kcal)}
            color={colors.onBrandSurface}
            trackColor={withAlpha(colors.onBrandSurface, 0.2)}
            accessibilityLabel={journal.calories}
          />
        )}
        <Txt variant="caption" tone="onBrandMuted">
          {goals.kcal === null
            ? uiJournal.confirmedOnly
            : `${common.of} ${formatNumber(goals.kcal)} ${common.kcal}`}
        </Txt>
        <Row wrap testID="journal-macros" align="stretch">
          <NutritionMetric
            testID="journal-macro-protein"
            label={journal.protein}
            value={totals.proteinG}
            goal={goals.proteinG}
          />
          <NutritionMetric
            testID="journal-macro-carbs"
            label={journal.carbs}
            value={totals.carbsG}
          />
          <NutritionMetric testID="journal-macro-fat" label={journal.fat} value={totals.fatG} />
          <NutritionMetric
            testID="journal-macro-fiber"
            label={journal.fiber}
            value={totals.fiberG}
          />
        </Row>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { padding: space.lg } });
