import { expect, test } from 'vitest';
import { testProduct } from '@/testing/foods';
import { addProduct, type BasketRow, totalBasketNutrition } from './basket';

const food = (code: number) => testProduct({ code: String(code) });

test('takes at most twenty foods, and limits the amount of each', () => {
  const rows = Array.from({ length: 20 }, (_, n) => ({ product: food(1000 + n), amountG: 100 }));
  expect(addProduct(rows, food(2000), 10)).toBeNull();
  expect(addProduct(rows, food(1000), 4950)?.[0]?.amountG).toBe(5000);
  expect(addProduct(rows.slice(1), food(2000), 10)?.at(-1)?.amountG).toBe(10);
});

test('marks totals with unknown values as incomplete', () => {
  const known = { kcal: 100, proteinG: 1, carbsG: 8.17, fatG: 0, fiberG: 0 };
  const row = (nutrients: Partial<typeof known>): BasketRow => ({
    product: testProduct({ nutrients }),
    amountG: 150,
  });
  expect(totalBasketNutrition([row(known)])).toMatchObject({
    totals: { carbsG: 12.3 },
    incomplete: false,
  });
  const { fiberG, ...others } = known;
  expect(totalBasketNutrition([row(known), row(others)])).toMatchObject({
    totals: { kcal: 300 },
    incomplete: true,
  });
  expect(totalBasketNutrition([row({})]).totals.kcal).toBeNull();
});
