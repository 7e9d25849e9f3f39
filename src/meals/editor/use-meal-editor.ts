import { useState } from 'react';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { type EditedMeal, type MealItemDraft, newManualItem, withAllTyped } from './editable-item';

type ItemChange = (item: MealItemDraft) => MealItemDraft;

/** A meal that somebody is correcting. `onChange` hears of each change of what it says. */
export function useMealEditor(initial: EditedMeal, onChange: () => void = () => undefined) {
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

  return {
    ...edited,
    /** What is typed counts at once, also before its field is left. */
    current: { ...edited, items: edited.items.map(withAllTyped) },
    isFull: edited.items.length >= MEAL_LIMITS.items,
    restart: setEdited,
    rename: (title: string) => change(() => ({ title })),
    setItem,
    changeItem(item: MealItemDraft, next: ItemChange) {
      setItem(item, next);
      onChange();
    },
    addItem() {
      const item = newManualItem();
      change(({ items }) => (items.length < MEAL_LIMITS.items ? { items: [...items, item] } : {}));
    },
    dropItem: ({ clientKey }: MealItemDraft) =>
      change(({ items }) => ({ items: items.filter((item) => item.clientKey !== clientKey) })),
  };
}
export type MealEditor = ReturnType<typeof useMealEditor>;
