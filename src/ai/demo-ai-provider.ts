import {
  numbersOfGoal,
  validateDaySummary,
  validateGoalExplanation,
  validateMealEstimate,
} from './ai-checks';
import { AiUnavailableError, abortError } from './ai-errors';
import type {
  AiProvider,
  DaySummaryRequest,
  GoalExplanationRequest,
  MealEstimateRequest,
} from './ai-provider';
import { AI_PROMPT_VERSION } from './ai-requests';

const itemDefaults = {
  unit: 'g',
  isBeverage: false,
  dataSource: 'ai-estimate',
  databaseId: null,
} as const;

const sampleMeal = {
  title: 'קערת סלמון עם אורז וירקות',
  items: [
    {
      ...itemDefaults,
      name: 'פילה סלמון אפוי',
      amount: 120,
      kcal: 250,
      proteinG: 25,
      carbsG: 0,
      fatG: 16,
      fiberG: 0,
    },
    {
      ...itemDefaults,
      name: 'אורז מלא מבושל',
      amount: 150,
      kcal: 165,
      proteinG: 4,
      carbsG: 34,
      fatG: 1.5,
      fiberG: 3,
    },
    {
      ...itemDefaults,
      name: 'ירקות מאודים',
      amount: 130,
      kcal: 55,
      proteinG: 3,
      carbsG: 9,
      fatG: 0.5,
      fiberG: 4,
    },
  ],
  openQuestions: ['האם נוסף שמן או רוטב לאחר הבישול?', 'מה היה גודל המנה ביחס לצלחת רגילה?'],
  missingFields: ['שמן בישול', 'תבלינים ורטבים'],
};

/** Simulates the response time of a server. */
function wait(ms: number, signal?: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const abort = () => {
      clearTimeout(timer);
      reject(abortError('בוטל'));
    };
    const timer = setTimeout(() => {
      signal?.removeEventListener('abort', abort);
      resolve();
    }, ms);
    if (signal?.aborted) abort();
    else signal?.addEventListener('abort', abort, { once: true });
  });
}

/** Returns sample data, for the demo profile and builds without an AI service. */
export class DemoAiProvider implements AiProvider {
  info() {
    return {
      id: 'demo',
      isLive: false,
      model: null,
      promptVersion: AI_PROMPT_VERSION,
      noteKey: 'ai.demoNotice',
    } as const;
  }

  async estimateMeal(_request: MealEstimateRequest, signal?: AbortSignal) {
    await wait(900, signal);
    return validateMealEstimate(sampleMeal);
  }

  async estimateFoodByName(_request: unknown, signal?: AbortSignal): Promise<never> {
    await wait(300, signal);
    throw new AiUnavailableError('ai.error.unavailable');
  }

  async summarizeDay({ coverage }: DaySummaryRequest, signal?: AbortSignal) {
    await wait(500, signal);
    return validateDaySummary({
      insights: [
        `בשבוע האחרון יש נתונים ב-${coverage.daysWithData} מתוך ${coverage.daysInPeriod} ימים.`,
        'ימי האימון והשתייה נוטים להופיע יחד באותם ימים.',
      ],
      suggestedActions: [
        {
          labelKey: 'today.setPlan',
          text: 'לקבוע מראש את שעת האימון הקצר למחר.',
          requiresConfirmation: true,
        },
      ],
      coverageNote: 'התובנה מבוססת על הימים שיש בהם נתונים בלבד.',
    });
  }

  async explainGoal(request: GoalExplanationRequest, signal?: AbortSignal) {
    await wait(350, signal);
    const titles = request.sourceTitles.join(', ');
    const text =
      request.status === 'rule-not-approved'
        ? `הערך שמוצג כאן הוא ערך ייחוס מהספרות ולא יעד אישי. הפעלת יעד מחושב מחייבת אישור דיאטנית. המקורות: ${titles}.`
        : `היעד מבוסס על הנתונים שהזנת ועל ${titles}. אפשר לשנות אותו בכל רגע.`;
    return validateGoalExplanation({ text, quotedNumbers: [] }, numbersOfGoal(request));
  }
}
