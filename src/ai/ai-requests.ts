import { AiValidationError } from './ai-errors';
import type { FoodNameEstimateRequest, MealEstimateRequest } from './ai-provider';

const AI_USER_NOTES_MAX = 500;
const AI_FOOD_QUERY_MAX = 80;

// Each builder names what may leave the phone: whatever else a request carries stays here.

export function buildMealEstimatePayload(request: MealEstimateRequest) {
  const { imageRef, userNotes = null, locale } = request;
  if (userNotes !== null && userNotes.length > AI_USER_NOTES_MAX) {
    throw new AiValidationError(
      'ai.error.notesTooLong',
      `הערת המשתמש ארוכה מ-${AI_USER_NOTES_MAX} תווים`,
    );
  }
  return { imageRef, userNotes, locale };
}

export function buildFoodNameEstimatePayload({ query, locale }: FoodNameEstimateRequest) {
  const name = query.trim();
  if (name.length < 2 || name.length > AI_FOOD_QUERY_MAX) {
    throw new AiValidationError(
      'ai.error.schema',
      `שם המוצר חייב להכיל 2 עד ${AI_FOOD_QUERY_MAX} תווים`,
    );
  }
  return { query: name, locale };
}
