/*
 * Lists a product's nutrition per 100 g, with a label and an amount in each row. The rows are
 * built from the product on each render and then drawn in the same order. No row is left out when
 * its value is unknown: `formatKnown` receives the value as it is.
 */
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { Row, Stack, space, Txt } from '@/ui';
import { formatKnown } from '../amounts';

/** Everything that is known of 100 g. */
export function NutritionDetails({ product }: { product: FoodProduct }) {
  const { common, foodLibrary, journal } = he;
  const per100g = product.nutrientsPer100g;
  const { milligrams, micrograms } = foodLibrary;
  // Labels also serve as React keys, so no two rows may share one. Values are not converted here:
  // the unit must fit the field's suffix, as in `sodiumMg` with milligrams. `as const` keeps each
  // row a tuple, so label, value and unit have their own types.
  const rows = [
    [journal.calories, per100g.kcal, common.kcal],
    [journal.protein, per100g.proteinG, common.grams],
    [journal.carbs, per100g.carbsG, common.grams],
    [foodLibrary.sugars, per100g.sugarsG, common.grams],
    [journal.fat, per100g.fatG, common.grams],
    [foodLibrary.saturatedFat, per100g.saturatedFatG, common.grams],
    [foodLibrary.transFat, per100g.transFatG, common.grams],
    [journal.fiber, per100g.fiberG, common.grams],
    [foodLibrary.salt, per100g.saltG, common.grams],
    [foodLibrary.sodium, per100g.sodiumMg, milligrams],
    [foodLibrary.cholesterol, per100g.cholesterolMg, milligrams],
    [foodLibrary.potassium, per100g.potassiumMg, milligrams],
    [foodLibrary.calcium, per100g.calciumMg, milligrams],
    [foodLibrary.iron, per100g.ironMg, milligrams],
    [foodLibrary.vitaminC, per100g.vitaminCMg, milligrams],
    [foodLibrary.vitaminD, per100g.vitaminDMcg, micrograms],
  ] as const;
  return (
    <Stack gap={space.xs}>
      {rows.map(([label, value, unit]) => (
        <Row key={label} justify="space-between">
          <Txt variant="bodySm" tone="muted">
            {label}
          </Txt>
          <Txt variant="bodySm" weight="bold">
            {formatKnown(value, unit)}
          </Txt>
        </Row>
      ))}
    </Stack>
  );
}
