import { AiValidationError } from './ai-errors';
import type {
  DaySummaryRequest,
  FoodNameEstimateRequest,
  GoalExplanationRequest,
  MealEstimateRequest,
} from './ai-provider';

/** Names the wording that the answers were asked for with. */
export const AI_PROMPT_VERSION = 'ovra-prompts-2026.09.1';

export const AI_USER_NOTES_MAX = 500;
export const AI_FOOD_QUERY_MAX = 80;

/** All that a day summary may tell of the record. */
export const AI_DAY_SUMMARY_COMPUTED_KEYS: readonly string[] = [
  'from',
  'to',
  'timezone',
  'steps',
  'activeMinutes',
  'workoutsCompleted',
  'score',
  'state',
  'streakDay',
  'averageScore',
  'countedDays',
  'activeDays',
  'pendingDays',
  'streak',
  'bestStreak',
];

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

export function buildDaySummaryPayload({ computed, coverage }: DaySummaryRequest) {
  const forbidden = Object.keys(computed).filter(
    (key) => !AI_DAY_SUMMARY_COMPUTED_KEYS.includes(key),
  );
  if (forbidden.length > 0) {
    throw new AiValidationError(
      'ai.error.forbiddenField',
      `שדות שאינם מותרים בסיכום יום: ${forbidden.join(', ')}`,
    );
  }
  const { daysWithData, daysInPeriod } = coverage;
  return { computed: { ...computed }, coverage: { daysWithData, daysInPeriod } };
}

export function buildGoalExplanationPayload(request: GoalExplanationRequest) {
  const { domain, status, value, rangeLow, rangeHigh, unit, sourceTitles } = request;
  return { domain, status, value, rangeLow, rangeHigh, unit, sourceTitles };
}
