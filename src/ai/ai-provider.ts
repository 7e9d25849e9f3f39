import type { MealEstimate } from './ai-results';

type AiProviderInfo = {
  id: 'demo' | 'server';
  isLive: boolean;
  model: string | null;
  promptVersion: string;
  noteKey: 'ai.demoNotice' | 'ai.serverNotice';
};

export type MealEstimateRequest = {
  ownerId: string;
  /** A JPEG as a data address. */
  imageRef: string;
  userNotes?: string | null;
  locale: string;
};

export type FoodNameEstimateRequest = { ownerId: string; query: string; locale: string };

/** The one object through which screens ask for AI results. */
export type AiProvider = {
  info(): AiProviderInfo;
  estimateMeal(request: MealEstimateRequest, signal?: AbortSignal): Promise<MealEstimate>;
  estimateFoodByName(request: FoodNameEstimateRequest, signal?: AbortSignal): Promise<MealEstimate>;
};
