import type { DaySummary, GoalExplanation, MealEstimate } from './ai-results';

export type AiProviderInfo = {
  id: 'demo' | 'server';
  isLive: boolean;
  model: string | null;
  /** Like the one below, not shown on a screen yet. */
  promptVersion: string;
  noteKey: 'ai.demoNotice' | 'ai.serverNotice';
};

export type MealEstimateRequest = {
  ownerId: string;
  /** A JPEG as a data URL. */
  imageRef: string;
  userNotes?: string | null;
  locale: string;
};

export type FoodNameEstimateRequest = { ownerId: string; query: string; locale: string };

export type DaySummaryRequest = {
  ownerId: string;
  computed: Record<string, unknown>;
  coverage: { daysWithData: number; daysInPeriod: number };
};

export type GoalExplanationRequest = {
  domain: string;
  status: string;
  value: number | null;
  rangeLow: number | null;
  rangeHigh: number | null;
  unit: string;
  sourceTitles: string[];
};

/** The AI service, implemented by `ServerAiProvider` and `DemoAiProvider`. */
export type AiProvider = {
  info(): AiProviderInfo;
  estimateMeal(request: MealEstimateRequest, signal?: AbortSignal): Promise<MealEstimate>;
  estimateFoodByName(request: FoodNameEstimateRequest, signal?: AbortSignal): Promise<MealEstimate>;
  /** Not used by a screen yet. */
  summarizeDay(request: DaySummaryRequest, signal?: AbortSignal): Promise<DaySummary>;
  /** Not used by a screen yet. */
  explainGoal(request: GoalExplanationRequest, signal?: AbortSignal): Promise<GoalExplanation>;
};
