import { isBodyWeight } from '@/store/weight';

/** What somebody typed as kilograms; null when it is no weight. */
export function parseWeightInput(text: string): number | null {
  const typed = text.trim().replace(',', '.');
  if (!/^\d{1,3}(\.\d{1,2})?$/.test(typed)) return null;
  const kilograms = Number(typed);
  return isBodyWeight(kilograms) ? kilograms : null;
}
