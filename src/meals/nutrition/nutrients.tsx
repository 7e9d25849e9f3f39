import { useHidesNumbers } from '@/screen/hidden-numbers';
import { NUTRIENT_NAMES, type Nutrition } from '@/store/nutrients';
import { Txt } from '@/ui';
import { inLine, nutrientText } from './nutrition-text';

/** All nutrients of a food in one line. */
export function Nutrients({ food }: { food: Nutrition }) {
  const parts = NUTRIENT_NAMES.map((name) => nutrientText(name, food));
  if (useHidesNumbers()) return null;
  return (
    <Txt variant="caption" tone="muted" aria-label={parts.join(' · ')}>
      {inLine(parts)}
    </Txt>
  );
}
