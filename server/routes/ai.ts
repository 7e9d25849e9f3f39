/*
 * Answers the application's AI requests with local rules and fixed sentences. Every route passes
 * `requireOwner` and a consent check before its body is read and validated. The meal routes look
 * up an estimate and fail with `no_food` if there is none, while the other two fill the numbers or
 * titles they receive into a text.
 */
import { requireConsent, requireOwner } from '@server/guard';
import { type Env, HttpError, readBody, respond } from '@server/http';
import { estimateOfName, estimateOfPhoto } from '@server/rules/meal-estimates';
import { Hono } from 'hono';
import { z } from 'zod';
import { DaySummarySchema, GoalExplanationSchema, MealEstimateSchema } from '@/ai/ai-results';

const JPEG_TEXT = 'data:image/jpeg;base64,';

const photoBody = z.strictObject({
  imageRef: z.string().startsWith(JPEG_TEXT),
  userNotes: z.string().max(500).nullable(),
  locale: z.string(),
});
/**
 * Trims before measuring: " a " counts as one character and is refused.
 */
const nameBody = z.strictObject({ query: z.string().trim().min(2).max(80), locale: z.string() });
const dayBody = z.strictObject({
  computed: z.record(z.string(), z.unknown()),
  coverage: z.strictObject({ daysWithData: z.number(), daysInPeriod: z.number() }),
});
const goalBody = z.strictObject({
  domain: z.string(),
  status: z.string(),
  value: z.number().nullable(),
  rangeLow: z.number().nullable(),
  rangeHigh: z.number().nullable(),
  unit: z.string(),
  sourceTitles: z.array(z.string()),
});

/**
 * A function, so each refusal gets an error object of its own.
 */
const noFood = () => new HttpError(422, 'no_food', { reasonKey: 'ai.error.noFood' });

/**
 * The two consents have separate headers and versions, so agreeing to one does not cover the
 * other.
 */
const mealConsent = requireConsent('x-ovra-ai-consent', 'gemini-meal-v1');
const nameConsent = requireConsent('x-ovra-ai-food-consent', 'gemini-food-name-v1');

/** Replaces the AI service. It recognises a few meals and dishes. */
export function aiRoutes() {
  const routes = new Hono<Env>();

  routes.post('/ai/meal-estimate', requireOwner, mealConsent, async (context) => {
    const { imageRef } = await readBody(context, photoBody);
    // Cuts off the 23 characters of the prefix, which the schema has already required, and decodes
    // the rest into bytes.
    const estimate = estimateOfPhoto(Buffer.from(imageRef.slice(JPEG_TEXT.length), 'base64'));
    if (!estimate) throw noFood();
    return respond(context, MealEstimateSchema, estimate);
  });

  routes.post('/ai/food-estimate', requireOwner, nameConsent, async (context) => {
    const { query } = await readBody(context, nameBody);
    const estimate = estimateOfName(query);
    if (!estimate) throw noFood();
    return respond(context, MealEstimateSchema, estimate);
  });

  routes.post('/ai/day-summary', requireOwner, mealConsent, async (context) => {
    // With data on 5 of 7 days, the insight names exactly these two numbers.
    const { coverage } = await readBody(context, dayBody);
    return respond(context, DaySummarySchema, {
      insights: [`יש נתונים ב-${coverage.daysWithData} מתוך ${coverage.daysInPeriod} ימים.`],
      suggestedActions: [
        {
          labelKey: 'today.setPlan',
          text: 'לקבוע מראש שעה להליכה של מחר.',
          requiresConfirmation: true,
        },
      ],
      coverageNote: 'התובנה מבוססת על הימים שיש בהם נתונים בלבד.',
    });
  });

  routes.post('/ai/goal-explanation', requireOwner, mealConsent, async (context) => {
    const { value, sourceTitles } = await readBody(context, goalBody);
    // The comparison with null keeps a goal of 0 among the quoted numbers; only a missing value
    // gives an empty list.
    return respond(context, GoalExplanationSchema, {
      text: `היעד מבוסס על הנתונים שהזנת ועל ${sourceTitles.join(', ')}.`,
      quotedNumbers: value === null ? [] : [value],
    });
  });

  return routes;
}
