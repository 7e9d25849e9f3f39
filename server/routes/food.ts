/*
 * Answers food searches, barcode lookups and the list of popular foods from fixtures in memory,
 * without a database. Query values are checked first, and each answer goes out through its schema.
 */
import { foods, popularFoods } from '@server/fixtures/foods';
import { type Env, readQuery, respond } from '@server/http';
import { findFoods } from '@server/rules/food-search';
import { Hono } from 'hono';
import { z } from 'zod';
import {
  FOOD_PAGE_SIZE,
  foodBarcodeResult,
  foodSearchResult,
  popularFoodsResult,
} from '@/api/food-schemas';

/**
 * Query values arrive as text, so page is coerced to a number; without one it is 1.
 */
const search = z.object({
  q: z.string().trim().min(2).max(80),
  page: z.coerce.number().int().min(1).max(100).default(1),
});

export function foodRoutes() {
  const routes = new Hono<Env>();

  routes.get('/food/search', (context) => {
    const { q, page } = readQuery(context, search);
    // Finds all matches before cutting out the page, so total counts every match, and a page past
    // the end is an empty list.
    const found = findFoods(q);
    return respond(context, foodSearchResult, {
      products: found.slice((page - 1) * FOOD_PAGE_SIZE, page * FOOD_PAGE_SIZE),
      total: found.length,
      page,
      source: 'combined',
      market: 'Israel',
    });
  });

  routes.get('/food/barcode/:digits', (context) => {
    // An unknown barcode gives a null product, not an error.
    const product = foods.find(({ code }) => code === context.req.param('digits')) ?? null;
    return respond(context, foodBarcodeResult, { product, source: 'open-food-facts' });
  });

  routes.get('/food/popular', (context) =>
    respond(context, popularFoodsResult, { products: popularFoods, source: 'ovra-curated' }),
  );

  return routes;
}
