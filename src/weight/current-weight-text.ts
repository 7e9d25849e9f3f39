import { today } from '@/i18n/he/today';
import { formatWeight } from './weight-unit';

/** What somebody weighs now, or why no number is shown. */
export function currentWeightText(kilograms: number | null, hideNumbers: boolean): string {
  if (hideNumbers) return today.weightHidden;
  return kilograms ? formatWeight(kilograms) : today.weightNoCurrent;
}
