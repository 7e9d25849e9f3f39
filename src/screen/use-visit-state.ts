import { useEffect, useState } from 'react';
import { HOUR_MS } from '@/platform/time-units';
import { dateKeyOf } from '@/store/days';
import { useApp } from './use-app';
import { useLastFocus } from './use-focus-count';

/** A day that ends at 04:00: whoever returns after that has slept meanwhile. */
const wakingDayOf = (ms: number, timeZone: string) =>
  dateKeyOf(new Date(ms - 4 * HOUR_MS), timeZone);

/**
 * Like `useState`, for what belongs to the day on which the screen is used: the state begins anew, with
 * `first`, when the screen is returned to on another day, or in the morning after a visit past midnight.
 * On an open page, neither hour changes anything.
 */
export function useVisitState<State>(first: State): [State, (state: State) => void] {
  const { today, timeZone } = useApp();
  const { count, at } = useLastFocus();
  const [kept, keep] = useState({ state: first, today, count, at });
  const isReturn = kept.count !== count;
  const isNewDay =
    kept.today !== today || wakingDayOf(kept.at, timeZone) !== wakingDayOf(at, timeZone);
  const state = isReturn && isNewDay ? first : kept.state;

  // Not while rendering, which hidden tabs do too.
  useEffect(() => {
    // A press that came before this effect has already kept its own state.
    if (isReturn) keep((known) => (known === kept ? { state, today, count, at } : known));
  }, [isReturn, kept, state, today, count, at]);

  return [state, (next) => keep({ state: next, today, count, at: Date.now() })];
}
