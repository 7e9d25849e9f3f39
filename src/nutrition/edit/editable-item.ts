import { dequal } from 'dequal';
import { isDecimalDraft, parseDecimalDraft } from '@/food/amounts';
import { MEAL_LIMITS, type MealItemInput } from '@/store/meal-rules';
import type { MealShareMode } from '@/store/row-words';
import type { MealItemRow } from '@/store/rows';
import {
  areMealItems,
  isMealAmount,
  isMealNutrient,
  NUTRIENTS,
  type Nutrient,
  scaleMealNutrition,
} from '../items/nutrients';

/** An item in the form; one that was added there has no id yet. */
export type EditableMealItem = MealItemInput & {
  /** Names the item's card and what is typed there, also while two items are alike. */
  clientKey: string;
};

export type NumberField = 'amount' | Nutrient;

/** What is being typed into number fields, by `draftKey`. */
export type Drafts = Readonly<Record<string, string>>;

export const draftKey = (field: NumberField, { clientKey }: Pick<EditableMealItem, 'clientKey'>) =>
  `${field}:${clientKey}`;

let made = 0;
const nextKey = (name: string) => {
  made += 1;
  return `${name}_${made}`;
};

export function editableItem({ mealId, ...item }: MealItemRow): EditableMealItem {
  return { ...item, clientKey: nextKey(item.id) };
}

export const newEditableItem = (): EditableMealItem => ({
  name: '',
  amount: 1,
  unit: 'portion',
  kcal: null,
  proteinG: null,
  carbsG: null,
  fatG: null,
  fiberG: null,
  waterMl: null,
  dataSource: 'manual',
  databaseId: null,
  isBeverage: 0,
  edited: 1,
  clientKey: nextKey('new_item'),
});

export const updatePayload = ({ clientKey, ...item }: EditableMealItem): MealItemInput => item;

const SMALLEST = 0.1;

export function scaleItemAmount(item: EditableMealItem, amount: number): EditableMealItem {
  const within = Math.min(MEAL_LIMITS.amount, Math.max(SMALLEST, amount));
  return { ...item, ...scaleMealNutrition(item, within), edited: 1 };
}

/** The item after a field was left: what cannot be in it changes nothing. */
export function withDraft(
  item: EditableMealItem,
  field: NumberField,
  text: string | undefined,
): EditableMealItem {
  if (text === undefined) return item;
  const value = parseDecimalDraft(text);
  if (field === 'amount') return isMealAmount(value) ? scaleItemAmount(item, value) : item;
  return isMealNutrient(field, value) ? { ...item, [field]: value, edited: 1 } : item;
}

const FIELDS = ['amount', ...NUTRIENTS] as const;

/** The item as it would be if every field were left now. */
export const withDrafts = (item: EditableMealItem, drafts: Drafts) =>
  FIELDS.reduce((known, field) => withDraft(known, field, drafts[draftKey(field, item)]), item);

function isDraftValid(field: NumberField, text: string): boolean {
  const value = parseDecimalDraft(text);
  return (
    isDecimalDraft(text) &&
    (field === 'amount' ? isMealAmount(value) : isMealNutrient(field, value))
  );
}

export const areDraftsValid = (items: readonly EditableMealItem[], drafts: Drafts) =>
  items.every((item) =>
    FIELDS.every((field) => {
      const text = drafts[draftKey(field, item)];
      return text === undefined || isDraftValid(field, text);
    }),
  );

export type EditedMeal = {
  title: string;
  shareMode: MealShareMode;
  items: readonly EditableMealItem[];
};

export function canBeSaved({ title, items }: EditedMeal): boolean {
  const { length } = title.trim();
  return length >= 1 && length <= MEAL_LIMITS.titleLength && areMealItems(items);
}

/** What a person sees of a meal and would miss. */
const seen = ({ title, shareMode, items }: EditedMeal) => [
  title.trim(),
  shareMode,
  items.map(({ id, name, amount, unit, kcal, proteinG, carbsG, fatG, fiberG }) => [
    id,
    name,
    amount,
    unit,
    kcal,
    proteinG,
    carbsG,
    fatG,
    fiberG,
  ]),
];

export const isSameMeal = (some: EditedMeal, other: EditedMeal) => dequal(seen(some), seen(other));
