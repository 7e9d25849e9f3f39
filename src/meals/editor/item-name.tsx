import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { TextField } from '@/ui';
import type { MealItemDraft } from './editable-item';
import type { MealEditor } from './use-meal-editor';

export type ItemProps = { item: MealItemDraft; index: number; editor: MealEditor };

/** What an item is called as long as it has no name. */
export function itemNameOf({ name }: Pick<MealItemDraft, 'name'>, index: number): string {
  const { itemName } = he.meal;
  return name.trim() || `${itemName} ${formatNumber(index + 1)}`;
}

export function ItemNameField({ item, index, editor }: ItemProps) {
  const { itemName } = he.meal;
  return (
    <TextField
      label={itemNameOf({ name: '' }, index)}
      placeholder={itemName}
      // Whoever adds an item begins with what it is called.
      autoFocus={item.id === undefined && item.dataSource === 'manual' && item.name === ''}
      maxLength={MEAL_LIMITS.nameLength}
      value={item.name}
      onChangeText={(name) => editor.changeItem(item, (known) => ({ ...known, name, edited: 1 }))}
    />
  );
}
