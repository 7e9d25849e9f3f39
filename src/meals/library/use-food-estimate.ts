import { useState } from 'react';
import { readAiConsent, setAiConsent } from '@/ai/ai-consent';
import { type AiReasonKey, aiReasonOf } from '@/ai/ai-errors';
import type { MealEstimate } from '@/ai/ai-results';
import { useApp } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';
import { useVisitState } from '@/screen/use-visit-state';
import { MIN_QUERY_LENGTH } from './use-food-search';

export type AddState = 'idle' | 'saving' | 'saved' | 'failed';

type FoodEstimate =
  | { phase: 'idle' | 'consent' | 'loading' }
  | { phase: 'error'; reason: AiReasonKey }
  | { phase: 'ready'; estimate: MealEstimate };

const IDLE: FoodEstimate = { phase: 'idle' };

/** Estimates a food by its name with the AI service, if the catalogue does not have it. */
export function useFoodEstimate(add: (estimate: MealEstimate) => Promise<boolean>) {
  const { ai, session } = useApp();
  const [state, setState] = useState(IDLE);
  const [adding, setAdding] = useVisitState<{ estimate: MealEstimate; state: AddState } | null>(
    null,
  );
  const startTask = useLatestTask();

  async function estimate(query: string, signal: AbortSignal) {
    if (signal.aborted || query.trim().length < MIN_QUERY_LENGTH) return;
    setState({ phase: 'loading' });
    try {
      const request = { ownerId: session.ownerId, query: query.trim(), locale: 'he' };
      const estimate = await ai.estimateFoodByName(request, signal);
      if (!signal.aborted) setState({ phase: 'ready', estimate });
    } catch (error) {
      if (!signal.aborted) setState({ phase: 'error', reason: aiReasonOf(error) });
    }
  }

  // Adding an earlier estimate may end after the next one is shown.
  const isShown = state.phase === 'ready' && adding?.estimate === state.estimate;
  const added = isShown ? adding.state : 'idle';

  return {
    state,
    added,
    reset() {
      startTask();
      setState(IDLE);
    },
    async request(query: string) {
      const signal = startTask();
      if (await readAiConsent()) await estimate(query, signal);
      else if (!signal.aborted) setState({ phase: 'consent' });
    },
    async approve(query: string) {
      const signal = startTask();
      // If storing the consent fails, it is valid until the application is closed.
      await setAiConsent(true);
      await estimate(query, signal);
    },
    retry: (query: string) => estimate(query, startTask()),
    async add() {
      if (state.phase !== 'ready' || added === 'saving') return;
      const { estimate } = state;
      setAdding({ estimate, state: 'saving' });
      setAdding({ estimate, state: (await add(estimate)) ? 'saved' : 'failed' });
    },
  };
}

export type FoodEstimation = ReturnType<typeof useFoodEstimate>;
