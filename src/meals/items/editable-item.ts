import { dequal } from 'dequal';
import { MEAL_LIMITS, type MealItemInput } from '@/store/meal-rules';
import { isDecimalDraft, parseDecimalDraft } from '../amounts';
import {
  areMealItems,
  isMealAmount,
  isMealNutrient,
  scaleMealNutrition,
  steppedAmount,
} from './amounts';
import { NUTRIENTS } from './nutrients';

const FIELDS = ['amount', ...NUTRIENTS] as const;
export type NumberField = (typeof FIELDS)[number];

/** An item in the form; one that was added there has no id yet. */
export type EditableMealItem = MealItemInput & {
  /** Tells it from every other item, also from one that looks the same. */
  clientKey: string;
  /** Whether it can be changed in full. */
  isOpen: boolean;
  /** What stands in the number fields that are being filled in. */
  typed: Partial<Record<NumberField, string>>;
};

let made = 0;
export function editableItem(item: MealItemInput, isOpen = false): EditableMealItem {
  made += 1;
  return { ...item, clientKey: `${item.id ?? 'new_item'}_${made}`, isOpen, typed: {} };
}

export const newEditableItem = () =>
  editableItem(
    {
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
    },
    true,
  );

export const updatePayload = ({
  clientKey,
  isOpen,
  typed,
  ...item
}: EditableMealItem): MealItemInput => item;

const SMALLEST = 0.1;

export function scaleItemAmount(item: EditableMealItem, amount: number): EditableMealItem {
  const within = Math.min(MEAL_LIMITS.amount, Math.max(SMALLEST, amount));
  return { ...item, ...scaleMealNutrition(item, within), edited: 1 };
}

/** Letters and a second point are not taken. */
export const withTyped = (item: EditableMealItem, field: NumberField, text: string) =>
  isDecimalDraft(text) ? { ...item, typed: { ...item.typed, [field]: text } } : item;

function withNumber(item: EditableMealItem, field: NumberField): EditableMealItem {
  const text = item.typed[field];
  if (text === undefined) return item;
  const value = parseDecimalDraft(text);
  if (field === 'amount') return isMealAmount(value) ? scaleItemAmount(item, value) : item;
  return isMealNutrient(field, value) ? { ...item, [field]: value, edited: 1 } : item;
}

/** The field was left: it holds what was typed, or again what it held before. */
export const withFieldLeft = (item: EditableMealItem, field: NumberField) => ({
  ...withNumber(item, field),
  typed: { ...item.typed, [field]: undefined },
});

/** The item as it is once every field is left. */
export const withAllTyped = (item: EditableMealItem) => FIELDS.reduce(withNumber, item);

/** From what is typed, where something is. */
export function withStep(
  item: EditableMealItem,
  direction: 1 | -1,
  portionStep: number,
): EditableMealItem {
  const known = withFieldLeft(item, 'amount');
  return scaleItemAmount(known, steppedAmount(known, direction, portionStep));
}

function isTypedWell(item: EditableMealItem, field: NumberField): boolean {
  const text = item.typed[field];
  if (text === undefined) return true;
  const value = parseDecimalDraft(text);
  return field === 'amount' ? isMealAmount(value) : isMealNutrient(field, value);
}

export type EditedMeal = { title: string; items: readonly EditableMealItem[] };

export function canBeSaved({ title, items }: EditedMeal): boolean {
  const { length } = title.trim();
  return (
    length >= 1 &&
    length <= MEAL_LIMITS.titleLength &&
    areMealItems(items) &&
    items.every((item) => FIELDS.every((field) => isTypedWell(item, field)))
  );
}

/** What a person sees of a meal and would miss. */
const seen = ({ title, items }: EditedMeal) => [
  title.trim(),
  items.map(({ id, name, unit, ...item }) => [id, name, unit, FIELDS.map((field) => item[field])]),
];

export const isSameMeal = (some: EditedMeal, other: EditedMeal) => dequal(seen(some), seen(other));
