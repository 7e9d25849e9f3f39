import { useApp } from '@/shell/use-app';
import type { MealUnit } from '@/store/row-words';
import { Banner, Segmented } from '@/ui';

type UnitChoiceProps = { unit: MealUnit; itemName: string; onChange: (unit: MealUnit) => void };

/** An older unit stays to be seen until another one is chosen. */
export function UnitChoice({ unit, itemName, onChange }: UnitChoiceProps) {
  const { meal } = useApp().strings;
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
        onChange={onChange}
        options={isKnown ? units : [{ value: unit, label: unit }, ...units]}
      />
      {isKnown ? null : (
        <Banner tone="warning" title={meal.unsupportedUnitTitle} body={meal.unsupportedUnitBody} />
      )}
    </>
  );
}
