import { useState } from 'react';
import { common } from '@/i18n/he/common';
import { system } from '@/platform/system';
import { MEAL_LIMITS } from '@/store/meal-rules';
import {
  type EditedMeal,
  effectiveItem,
  type ItemField,
  type MealItemDraft,
  newManualItem,
  setFieldDraft,
  setReviewDraft,
} from './editable-item';

type ItemUpdate = (item: MealItemDraft) => MealItemDraft;

type MealEditorOptions = {
  /** Called when the title or an item changes, but not while a number is being typed. */
  onChange?: () => void;
  /** For a new meal: keeps any text in a number field, and opens the details of one item at a time. */
  isReview?: boolean;
};

/** The title and items of a meal that is being edited. */
export function useMealEditor(
  initial: EditedMeal,
  { onChange = () => undefined, isReview = false }: MealEditorOptions = {},
) {
  const [edited, setEdited] = useState(initial);

  function change(update: (meal: EditedMeal) => Partial<EditedMeal>) {
    setEdited((meal) => ({ ...meal, ...update(meal) }));
    onChange();
  }
  const setItem = ({ clientKey }: MealItemDraft, update: ItemUpdate) =>
    setEdited((meal) => ({
      ...meal,
      items: meal.items.map((item) => (item.clientKey === clientKey ? update(item) : item)),
    }));

  const closeOthers = (items: readonly MealItemDraft[]) =>
    isReview ? items.map((item) => ({ ...item, isOpen: false })) : items;

  return {
    ...edited,
    /** The meal with the texts of number fields applied, also of one that still has the focus. */
    effective: { ...edited, items: edited.items.map(effectiveItem) },
    isFull: edited.items.length >= MEAL_LIMITS.items,
    restart: setEdited,
    rename: (title: string) => change(() => ({ title })),
    setFieldDraft: (item: MealItemDraft, field: ItemField, text: string) =>
      setItem(item, (current) =>
        isReview ? setReviewDraft(current, field, text) : setFieldDraft(current, field, text),
      ),
    toggleItemDetails({ clientKey, isOpen }: MealItemDraft) {
      setEdited((meal) => ({
        ...meal,
        items: closeOthers(meal.items).map((item) =>
          item.clientKey === clientKey ? { ...item, isOpen: !isOpen } : item,
        ),
      }));
    },
    updateItem(item: MealItemDraft, update: ItemUpdate) {
      setItem(item, update);
      onChange();
    },
    addManualItem() {
      const item = newManualItem();
      change(({ items }) =>
        items.length < MEAL_LIMITS.items ? { items: [...closeOthers(items), item] } : {},
      );
    },
    dropItem({ clientKey }: MealItemDraft, itemName: string) {
      change(({ items }) => ({ items: items.filter((item) => item.clientKey !== clientKey) }));
      system.announce(`${common.deleted}: ${itemName}`);
    },
  };
}
export type MealEditor = ReturnType<typeof useMealEditor>;
