import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { formatScreenTimeDuration } from '@/screen-time/format-duration';
import type { ShareKey } from './member-shares';

/** What a member shows; the switch for meals speaks of calories as well. */
export function shareLabel(key: ShareKey): string {
  const { groups } = he;
  return key === 'meals' ? groups.mealCountToday : groups.sharing[key];
}

export function shareValue(key: ShareKey, value: number): string {
  return key === 'screenTime' ? formatScreenTimeDuration(value) : formatNumber(value);
}
