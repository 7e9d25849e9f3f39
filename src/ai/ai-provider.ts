import type { MealEstimate } from './ai-results';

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
  /** Whether anything leaves the phone: the other one answers from examples. */
  readonly isLive: boolean;
  estimateMeal(request: MealEstimateRequest, signal?: AbortSignal): Promise<MealEstimate>;
  estimateFoodByName(request: FoodNameEstimateRequest, signal?: AbortSignal): Promise<MealEstimate>;
};
