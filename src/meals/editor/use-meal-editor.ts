import { useState } from 'react';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { type EditedMeal, type MealItemDraft, newManualItem, withAllTyped } from './editable-item';

type ItemChange = (item: MealItemDraft) => MealItemDraft;

type MealEditorOptions = {
  /** Hears of each change of what the meal says. */
  onChange?: () => void;
  /** The details of one item close those of the one before. */
  opensOne?: boolean;
};

/** A meal that somebody is correcting. */
export function useMealEditor(
  initial: EditedMeal,
  { onChange = () => undefined, opensOne = false }: MealEditorOptions = {},
) {
  const [edited, setEdited] = useState(initial);

  function change(next: (known: EditedMeal) => Partial<EditedMeal>) {
    setEdited((known) => ({ ...known, ...next(known) }));
    onChange();
  }
  /** Of a single item, also what is only about its form: what is open and what is being typed. */
  const setItem = ({ clientKey }: MealItemDraft, next: ItemChange) =>
    setEdited((known) => ({
      ...known,
      items: known.items.map((item) => (item.clientKey === clientKey ? next(item) : item)),
    }));

  const beside = (items: readonly MealItemDraft[]) =>
    opensOne ? items.map((item) => ({ ...item, isOpen: false })) : items;

  return {
    ...edited,
    /** What is typed counts at once, also before its field is left. */
    current: { ...edited, items: edited.items.map(withAllTyped) },
    isFull: edited.items.length >= MEAL_LIMITS.items,
    restart: setEdited,
    rename: (title: string) => change(() => ({ title })),
    setItem,
    toggleDetails({ clientKey, isOpen }: MealItemDraft) {
      setEdited((known) => ({
        ...known,
        items: beside(known.items).map((item) =>
          item.clientKey === clientKey ? { ...item, isOpen: !isOpen } : item,
        ),
      }));
    },
    changeItem(item: MealItemDraft, next: ItemChange) {
      setItem(item, next);
      onChange();
    },
    addItem() {
      const item = newManualItem();
      change(({ items }) =>
        items.length < MEAL_LIMITS.items ? { items: [...beside(items), item] } : {},
      );
    },
    dropItem: ({ clientKey }: MealItemDraft) =>
      change(({ items }) => ({ items: items.filter((item) => item.clientKey !== clientKey) })),
  };
}
export type MealEditor = ReturnType<typeof useMealEditor>;
