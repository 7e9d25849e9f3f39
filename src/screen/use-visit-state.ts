import { useEffect, useState } from 'react';
import { useApp } from './use-app';
import { useFocusCount } from './use-focus-count';

/**
 * Like `useState`, for what belongs to the day on which the screen is used: the state begins anew, with
 * `first`, when the screen is returned to on another day. Midnight alone changes nothing on an open page.
 */
export function useVisitState<State>(first: State): [State, (state: State) => void] {
  const { today } = useApp();
  const focusCount = useFocusCount();
  const [kept, keep] = useState({ state: first, today, focusCount });
  const isReturn = kept.focusCount !== focusCount;
  const state = isReturn && kept.today !== today ? first : kept.state;

  // Not while rendering, which hidden tabs do too.
  useEffect(() => {
    if (isReturn) keep({ state, today, focusCount });
  }, [isReturn, state, today, focusCount]);

  return [state, (next) => keep({ state: next, today, focusCount })];
}
