import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { TextField } from '@/ui';
import type { MealItemDraft } from './editable-item';
import type { MealEditor } from './use-meal-editor';

export type ItemProps = { item: MealItemDraft; index: number; editor: MealEditor };

/** The item's name, or its number in the list while it has none. */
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
      // Only for an item that was just added.
      autoFocus={item.id === undefined && item.dataSource === 'manual' && item.name === ''}
      maxLength={MEAL_LIMITS.nameLength}
      value={item.name}
      onChangeText={(name) =>
        editor.updateItem(item, (current) => ({ ...current, name, edited: 1 }))
      }
    />
  );
}
