import { z } from 'zod';
import { ownerHeader, unwrap } from '@/api/request';
import {
  numbersOfGoal,
  validateDaySummary,
  validateGoalExplanation,
  validateMealEstimate,
} from './ai-checks';
import { readAiConsent } from './ai-consent';
import { type AiReasonKey, AiUnavailableError, abortError } from './ai-errors';
import type {
  AiProvider,
  DaySummaryRequest,
  FoodNameEstimateRequest,
  GoalExplanationRequest,
  MealEstimateRequest,
} from './ai-provider';
import {
  AI_PROMPT_VERSION,
  buildDaySummaryPayload,
  buildFoodNameEstimatePayload,
  buildGoalExplanationPayload,
  buildMealEstimatePayload,
} from './ai-requests';

export const AI_IMAGE_TIMEOUT_MS = 30_000;
export const AI_TEXT_TIMEOUT_MS = 15_000;

/** The headers that prove the user's consent to the server. */
const CONSENT_HEADERS = {
  meals: { 'x-ovra-ai-consent': 'gemini-meal-v1' },
  foodNames: { 'x-ovra-ai-food-consent': 'gemini-food-name-v1' },
};

/** The owner for whom the service was created, and whether that is still the current one. */
export type AiOwnerContext = { ownerId: string; isCurrent(): boolean };

type ServerAiConfig = {
  /** Without a trailing "/". */
  baseUrl: string;
  /** Null if the server chooses it. */
  model: string | null;
};

type Call = {
  path: string;
  body: Record<string, unknown>;
  timeoutMs: number;
  consent: Record<string, string>;
  ownerId?: string;
  signal?: AbortSignal;
};

/** Sends requests to the server's AI endpoints, for one owner and only with consent. */
export class ServerAiProvider implements AiProvider {
  constructor(
    private readonly config: ServerAiConfig,
    private readonly getAuthToken: () => Promise<string | null>,
    private readonly ownerContext?: AiOwnerContext,
  ) {}

  info() {
    return {
      id: 'server',
      isLive: true,
      model: this.config.model,
      promptVersion: AI_PROMPT_VERSION,
      noteKey: 'ai.serverNotice',
    } as const;
  }

  async estimateMeal(request: MealEstimateRequest, signal?: AbortSignal) {
    const reply = await this.post({
      path: '/ai/meal-estimate',
      body: buildMealEstimatePayload(request),
      timeoutMs: AI_IMAGE_TIMEOUT_MS,
      consent: CONSENT_HEADERS.meals,
      ownerId: request.ownerId,
      signal,
    });
    return validateMealEstimate(reply);
  }

  async estimateFoodByName(request: FoodNameEstimateRequest, signal?: AbortSignal) {
    const reply = await this.post({
      path: '/ai/food-estimate',
      body: buildFoodNameEstimatePayload(request),
      timeoutMs: AI_TEXT_TIMEOUT_MS,
      consent: CONSENT_HEADERS.foodNames,
      ownerId: request.ownerId,
      signal,
    });
    return validateMealEstimate(reply);
  }

  async summarizeDay(request: DaySummaryRequest, signal?: AbortSignal) {
    const reply = await this.post({
      path: '/ai/day-summary',
      body: buildDaySummaryPayload(request),
      timeoutMs: AI_TEXT_TIMEOUT_MS,
      consent: CONSENT_HEADERS.meals,
      ownerId: request.ownerId,
      signal,
    });
    return validateDaySummary(reply);
  }

  async explainGoal(request: GoalExplanationRequest, signal?: AbortSignal) {
    const reply = await this.post({
      path: '/ai/goal-explanation',
      body: buildGoalExplanationPayload(request),
      timeoutMs: AI_TEXT_TIMEOUT_MS,
      consent: CONSENT_HEADERS.meals,
      signal,
    });
    return validateGoalExplanation(reply, numbersOfGoal(request));
  }

  /** Checks in this order, so that nothing is sent for a former owner or without consent. */
  private async post(call: Call): Promise<unknown> {
    const { config, getAuthToken, ownerContext } = this;
    const { signal, ownerId = ownerContext?.ownerId } = call;

    const isCurrent = () =>
      !signal?.aborted && ownerContext?.ownerId === ownerId && ownerContext?.isCurrent() === true;
    const requireCurrent = () => {
      if (!isCurrent()) throw abortError('Cancelled');
    };
    const requireConsent = async () => {
      if (!(await readAiConsent())) throw new AiUnavailableError('ai.error.consentRequired');
      requireCurrent();
    };

    requireCurrent();
    await requireConsent();
    const token = await getAuthToken();
    requireCurrent();
    if (!token) throw new AiUnavailableError('ai.error.signIn');
    // Checked again, since it may have been withdrawn while the token was read.
    await requireConsent();

    let timedOut = false;
    const control = new AbortController();
    const stop = () => control.abort();
    const timer = setTimeout(() => {
      timedOut = true;
      stop();
    }, call.timeoutMs);
    signal?.addEventListener('abort', stop);
    try {
      const sent = fetch(config.baseUrl + call.path, {
        method: 'POST',
        signal: control.signal,
        headers: {
          'content-type': 'application/json',
          authorization: `Bearer ${token}`,
          ...(ownerId ? ownerHeader(ownerId) : {}),
          ...call.consent,
        },
        body: JSON.stringify(call.body),
      });
      const reply = await Promise.race([sent.then(readReply), whenAborted(control.signal)]);
      requireCurrent();
      return reply;
    } catch (error) {
      if (timedOut) throw new AiUnavailableError('ai.error.timeout');
      requireCurrent();
      if (error instanceof AiUnavailableError) throw error;
      throw new AiUnavailableError(
        error instanceof SyntaxError ? 'ai.error.server' : 'ai.error.offline',
      );
    } finally {
      clearTimeout(timer);
      signal?.removeEventListener('abort', stop);
    }
  }
}

/** Not every platform stops reading the body when the request is aborted. */
function whenAborted(signal: AbortSignal): Promise<never> {
  return new Promise((_, reject) => {
    signal.addEventListener('abort', () => reject(abortError('Cancelled')));
  });
}

async function readReply(response: Response): Promise<unknown> {
  if (!response.ok) throw new AiUnavailableError(await reasonOfResponse(response));
  return unwrap(await response.json());
}

const reasonsOfStatus: Partial<Record<number, AiReasonKey>> = {
  401: 'ai.error.signIn',
  429: 'ai.error.rateLimited',
};

/** The server's reason keys, mapped to those of the application. */
const reasonsOfServer: ReadonlyMap<unknown, AiReasonKey> = new Map<string, AiReasonKey>([
  ['ai.error.inputTooLarge', 'productAccess.inputTooLarge'],
  ['ai.error.ownerMismatch', 'ai.error.signIn'],
  ['ai.error.unavailable', 'ai.error.unavailable'],
  ['ai.error.noFood', 'ai.error.noFood'],
  ['ai.error.consentRequired', 'ai.error.consentRequired'],
  ['ai.error.schema', 'ai.error.schema'],
  ['ai.error.macroMismatch', 'ai.error.macroMismatch'],
  ['ai.error.timeout', 'ai.error.timeout'],
]);

const errorBody = z.object({ error: z.object({ details: z.object({ reasonKey: z.string() }) }) });

async function reasonOfResponse(response: Response): Promise<AiReasonKey> {
  const parsed = errorBody.safeParse(await response.json().catch(() => null));
  return (
    reasonsOfServer.get(parsed.data?.error.details.reasonKey) ??
    reasonsOfStatus[response.status] ??
    'ai.error.server'
  );
}
