import type { FoodProduct } from '@/api/food-schemas';
import { common } from '@/i18n/he/common';
import { foodLibrary } from '@/i18n/he/food-library';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { NUTRIENTS } from '@/store/nutrients';
import { Row, Stack, space, Txt } from '@/ui';
import { formatKnown } from '../amounts';

type Per100g = FoodProduct['nutrientsPer100g'];

/** A product without one that `isUsual` is told as partial; the others are rarely known. */
type ProductNutrient = { label: string; unit: string; isUsual: boolean };

const usual = (label: string, unit: string) => ({ label, unit, isUsual: true });
const rare = (label: string, unit: string) => ({ label, unit, isUsual: false });

const { grams } = common;
const { milligrams, micrograms } = foodLibrary;

/** In the order in which they are listed. */
const PRODUCT_NUTRIENTS: Record<keyof Per100g, ProductNutrient> = {
  kcal: usual(NUTRIENTS.kcal.label, common.kcal),
  proteinG: usual(NUTRIENTS.proteinG.label, grams),
  carbsG: usual(NUTRIENTS.carbsG.label, grams),
  sugarsG: usual(foodLibrary.sugars, grams),
  fatG: usual(NUTRIENTS.fatG.label, grams),
  saturatedFatG: usual(foodLibrary.saturatedFat, grams),
  transFatG: rare(foodLibrary.transFat, grams),
  fiberG: usual(NUTRIENTS.fiberG.label, grams),
  saltG: usual(foodLibrary.salt, grams),
  sodiumMg: usual(foodLibrary.sodium, milligrams),
  cholesterolMg: rare(foodLibrary.cholesterol, milligrams),
  potassiumMg: rare(foodLibrary.potassium, milligrams),
  calciumMg: rare(foodLibrary.calcium, milligrams),
  ironMg: rare(foodLibrary.iron, milligrams),
  vitaminCMg: rare(foodLibrary.vitaminC, milligrams),
  vitaminDMcg: rare(foodLibrary.vitaminD, micrograms),
};
const ROWS = Object.entries(PRODUCT_NUTRIENTS) as [keyof Per100g, ProductNutrient][];

export const isPartlyKnown = ({ nutrientsPer100g }: FoodProduct) =>
  ROWS.some(([name, { isUsual }]) => isUsual && nutrientsPer100g[name] === null);

/** Everything that is known of 100 g. */
export function NutritionDetails({ product }: { product: FoodProduct }) {
  const hidesNumbers = useHidesNumbers();
  return (
    <Stack gap={space.xs}>
      {ROWS.filter(([name]) => !(hidesNumbers && name === 'kcal')).map(
        ([name, { label, unit }]) => (
          <Row key={name} justify="space-between">
            <Txt variant="bodySm" tone="muted">
              {label}
            </Txt>
            <Txt variant="bodySm" weight="bold">
              {formatKnown(product.nutrientsPer100g[name], unit)}
            </Txt>
          </Row>
        ),
      )}
    </Stack>
  );
}
