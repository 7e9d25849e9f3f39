import { z } from 'zod';

const amount = z.number().nullable();

/** Per 100 g of the product. */
const nutrientsPer100g = z.strictObject({
  kcal: amount,
  proteinG: amount,
  carbsG: amount,
  sugarsG: amount,
  fatG: amount,
  saturatedFatG: amount,
  fiberG: amount,
  saltG: amount,
  sodiumMg: amount,
  transFatG: amount,
  cholesterolMg: amount,
  potassiumMg: amount,
  calciumMg: amount,
  ironMg: amount,
  vitaminCMg: amount,
  vitaminDMcg: amount,
});

const shortTexts = z.array(z.string().max(80)).max(30);

export const FoodProductSchema = z.strictObject({
  /** A barcode, or the id of a product of our own list or of the Ministry of Health's. */
  code: z.string().regex(/^(?:\d{4,18}|ovra:[a-z0-9-]{2,80}|moh:\d{1,10})$/),
  name: z.string().min(1).max(120),
  brand: z.string().nullable(),
  quantity: z.string().nullable(),
  servingSize: z.string().nullable(),
  imageUrl: z.url().nullable(),
  ingredients: z.string().max(1500).nullable(),
  allergens: shortTexts,
  labels: shortTexts,
  categories: shortTexts,
  nutritionGrade: z.enum(['a', 'b', 'c', 'd', 'e']).nullable(),
  novaGroup: z.int().min(1).max(4).nullable(),
  nutrientsPer100g,
  marketIsrael: z.boolean(),
  source: z.enum(['open-food-facts', 'ovra-curated', 'israel-moh']),
  sourceUpdatedAt: z.iso.datetime().nullable(),
});
export type FoodProduct = z.output<typeof FoodProductSchema>;

export const FOOD_PAGE_SIZE = 24;

const products = z.array(FoodProductSchema).max(FOOD_PAGE_SIZE);

export const foodSearchResult = z.strictObject({
  products,
  total: z.int().min(0),
  page: z.int().min(1).max(100),
  source: z.enum(['combined', 'open-food-facts']),
  market: z.literal('Israel'),
});
export type FoodSearchResult = z.output<typeof foodSearchResult>;

export const foodBarcodeResult = z.strictObject({
  product: FoodProductSchema.nullable(),
  source: z.literal('open-food-facts'),
});

export const popularFoodsResult = z.strictObject({ products, source: z.literal('ovra-curated') });
