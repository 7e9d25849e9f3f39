import { he } from '@/i18n/he';
import type { MealUnit } from '@/store/enums';
import { Banner, Segmented } from '@/ui';
import { chooseUnit, type MealItemDraft } from './editable-item';
import type { MealEditor } from './use-meal-editor';

type UnitChoiceProps = { item: MealItemDraft; itemName: string; editor: MealEditor };

/** Chooses the unit. An obsolete stored unit is shown until it is replaced. */
export function UnitChoice({ item, itemName, editor }: UnitChoiceProps) {
  const { unit } = item;
  const { meal } = he;
  const units: { value: MealUnit; label: string }[] = [
    { value: 'g', label: meal.unitGram },
    { value: 'ml', label: meal.unitMl },
    { value: 'portion', label: meal.unitPortion },
    { value: 'cup', label: meal.unitCup },
    { value: 'piece', label: meal.unitPiece },
  ];
  const isKnown = units.some(({ value }) => value === unit);
  return (
    <>
      <Segmented
        accessibilityLabel={`${meal.unitLabel}: ${itemName}`}
        value={unit}
        onChange={(unit) => editor.updateItem(item, (current) => chooseUnit(current, unit))}
        options={isKnown ? units : [{ value: unit, label: unit }, ...units]}
      />
      {isKnown ? null : (
        <Banner tone="warning" title={meal.unsupportedUnitTitle} body={meal.unsupportedUnitBody} />
      )}
    </>
  );
}
