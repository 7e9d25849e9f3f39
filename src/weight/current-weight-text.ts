import { today } from '@/i18n/he/today';
import { formatWeight } from './weight-unit';

/** The formatted weight, or a text if it is unknown or hidden. */
export function currentWeightText(kilograms: number | null, hideNumbers: boolean): string {
  if (hideNumbers) return today.weightHidden;
  return kilograms ? formatWeight(kilograms) : today.weightNoCurrent;
}
