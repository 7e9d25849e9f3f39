/*
 * Shows a product's nutrients per 100 g and decides whether its values are incomplete. Both use
 * one table, which gives each nutrient a label, a unit and whether a value is expected. A nutrient
 * added to the product's type must be added to the table too, or it does not compile.
 */
import type { FoodProduct } from '@/api/food-schemas';
import { common } from '@/i18n/he/common';
import { foodLibrary } from '@/i18n/he/food-library';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { NUTRIENTS } from '@/store/nutrients';
import { Row, Stack, space, Txt } from '@/ui';
import { formatWithUnit } from '../amounts';

type Per100g = FoodProduct['nutrientsPer100g'];

/** Products without a value for an expected nutrient are marked as incomplete. */
type ProductNutrient = { label: string; unit: string; isExpected: boolean };

/**
 * For nutrients whose absence makes a product incomplete.
 */
const expected = (label: string, unit: string) => ({ label, unit, isExpected: true });
/**
 * For nutrients that may be missing without a warning. They still get a row.
 */
const optional = (label: string, unit: string) => ({ label, unit, isExpected: false });

const { grams } = common;
const { milligrams, micrograms } = foodLibrary;

/** In display order. */
const PRODUCT_NUTRIENTS: Record<keyof Per100g, ProductNutrient> = {
  kcal: expected(NUTRIENTS.kcal.label, common.kcal),
  proteinG: expected(NUTRIENTS.proteinG.label, grams),
  carbsG: expected(NUTRIENTS.carbsG.label, grams),
  sugarsG: expected(foodLibrary.sugars, grams),
  fatG: expected(NUTRIENTS.fatG.label, grams),
  saturatedFatG: expected(foodLibrary.saturatedFat, grams),
  transFatG: optional(foodLibrary.transFat, grams),
  fiberG: expected(NUTRIENTS.fiberG.label, grams),
  saltG: expected(foodLibrary.salt, grams),
  sodiumMg: expected(foodLibrary.sodium, milligrams),
  cholesterolMg: optional(foodLibrary.cholesterol, milligrams),
  potassiumMg: optional(foodLibrary.potassium, milligrams),
  calciumMg: optional(foodLibrary.calcium, milligrams),
  ironMg: optional(foodLibrary.iron, milligrams),
  vitaminCMg: optional(foodLibrary.vitaminC, milligrams),
  vitaminDMcg: optional(foodLibrary.vitaminD, micrograms),
};
/**
 * `Object.entries` keeps the order in which these keys are written, so the table's order is the
 * order on the screen. The cast restores the key type, which `Object.entries` widens to string.
 */
const ROWS = Object.entries(PRODUCT_NUTRIENTS) as [keyof Per100g, ProductNutrient][];

/**
 * Zero is a known value: a product with 0 g of salt can be complete, one with null for salt is
 * not, and null for trans fat changes nothing. An undefined field would pass unnoticed, so stored
 * products need `normalizeFoodProduct` first, which turns it into null.
 */
export const isIncomplete = ({ nutrientsPer100g }: FoodProduct) =>
  ROWS.some(([name, { isExpected }]) => isExpected && nutrientsPer100g[name] === null);

/** All nutrients per 100 g. */
export function NutritionDetails({ product }: { product: FoodProduct }) {
  // Hiding numbers removes the energy row only. The other rows stay, and `isIncomplete` still
  // takes the energy into account.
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
              {formatWithUnit(product.nutrientsPer100g[name], unit)}
            </Txt>
          </Row>
        ),
      )}
    </Stack>
  );
}
