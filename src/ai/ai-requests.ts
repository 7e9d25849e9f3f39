import { AiValidationError } from './ai-errors';
import type {
  DaySummaryRequest,
  FoodNameEstimateRequest,
  GoalExplanationRequest,
  MealEstimateRequest,
} from './ai-provider';

/** The version of the server's prompts. */
export const AI_PROMPT_VERSION = 'ovra-prompts-2026.09.1';

export const AI_USER_NOTES_MAX = 500;
export const AI_FOOD_QUERY_MAX = 80;

// The only fields that are sent. Other fields of a request never leave the phone.

export const AI_MEAL_REQUEST_FIELDS = ['imageRef', 'userNotes', 'locale'] as const;
export const AI_FOOD_NAME_REQUEST_FIELDS = ['query', 'locale'] as const;
export const AI_DAY_SUMMARY_FIELDS = ['computed', 'coverage'] as const;
export const AI_GOAL_REQUEST_FIELDS = [
  'domain',
  'status',
  'value',
  'rangeLow',
  'rangeHigh',
  'unit',
  'sourceTitles',
] as const;

/** The only values that a day summary may contain. */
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

const only = <Field extends string, Request extends Record<Field, unknown>>(
  fields: readonly Field[],
  request: Request,
) => Object.fromEntries(fields.map((field) => [field, request[field]])) as Pick<Request, Field>;

export function buildMealEstimatePayload(request: MealEstimateRequest) {
  const { userNotes = null } = request;
  if (userNotes !== null && userNotes.length > AI_USER_NOTES_MAX) {
    throw new AiValidationError(
      'ai.error.notesTooLong',
      `הערת המשתמש ארוכה מ-${AI_USER_NOTES_MAX} תווים`,
    );
  }
  return only(AI_MEAL_REQUEST_FIELDS, { ...request, userNotes });
}

export function buildFoodNameEstimatePayload(request: FoodNameEstimateRequest) {
  const query = request.query.trim();
  if (query.length < 2 || query.length > AI_FOOD_QUERY_MAX) {
    throw new AiValidationError(
      'ai.error.schema',
      `שם המוצר חייב להכיל 2 עד ${AI_FOOD_QUERY_MAX} תווים`,
    );
  }
  return only(AI_FOOD_NAME_REQUEST_FIELDS, { ...request, query });
}

export function buildDaySummaryPayload(request: DaySummaryRequest) {
  const computed = { ...request.computed };
  const forbidden = Object.keys(computed).filter(
    (key) => !AI_DAY_SUMMARY_COMPUTED_KEYS.includes(key),
  );
  if (forbidden.length > 0) {
    throw new AiValidationError(
      'ai.error.forbiddenField',
      `שדות שאינם מותרים בסיכום יום: ${forbidden.join(', ')}`,
    );
  }
  const { daysWithData, daysInPeriod } = request.coverage;
  return only(AI_DAY_SUMMARY_FIELDS, { computed, coverage: { daysWithData, daysInPeriod } });
}

export const buildGoalExplanationPayload = (request: GoalExplanationRequest) =>
  only(AI_GOAL_REQUEST_FIELDS, request);
