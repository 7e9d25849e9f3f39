import { dequal } from 'dequal';
import { MEAL_UNITS } from '@/store/enums';
import { MEAL_LIMITS, type MealItemInput } from '@/store/meal-rules';
import {
  NUTRIENT_NAMES,
  NUTRIENTS,
  type Nutrient,
  type Nutrition,
  scaleMealNutrition,
  UNKNOWN_NUTRITION,
} from '@/store/nutrients';
import { isDecimalDraft, isMealAmount, mealAmountStep, parseMealDecimalDraft } from '../amounts';

export type ItemField = 'amount' | Nutrient;
const FIELDS: readonly ItemField[] = ['amount', ...NUTRIENT_NAMES];

/** An item in the form; one that was added there has no id yet. */
export type MealItemDraft = MealItemInput & {
  /** Tells it from every other item, also from one that looks the same. */
  clientKey: string;
  /** Whether it can be changed in full. */
  isOpen: boolean;
  /** What stands in the number fields that are being filled in. */
  typed: Partial<Record<ItemField, string>>;
  /** What another amount follows from: the item as it was before its first one, not yet rounded twice. */
  scaledFrom?: Nutrition & { amount: number };
};

let made = 0;
export function editableItem(item: MealItemInput, isOpen = false): MealItemDraft {
  made += 1;
  return { ...item, clientKey: `${item.id ?? 'new_item'}_${made}`, isOpen, typed: {} };
}

export const newManualItem = () =>
  editableItem(
    {
      name: '',
      amount: 1,
      unit: 'portion',
      ...UNKNOWN_NUTRITION,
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
  scaledFrom,
  ...item
}: MealItemDraft): MealItemInput => item;

const SMALLEST = 0.1;

function withAmount(item: MealItemDraft, wanted: number): MealItemDraft {
  const amount = Math.min(MEAL_LIMITS.amount, Math.max(SMALLEST, wanted));
  const scaledFrom = item.scaledFrom ?? item;
  const factor = scaledFrom.amount > 0 ? amount / scaledFrom.amount : 1;
  return { ...item, ...scaleMealNutrition(scaledFrom, factor), amount, scaledFrom, edited: 1 };
}

const isNutrientAmount = (name: Nutrient, value: number | null) =>
  value === null || (value >= 0 && value <= NUTRIENTS[name].most);

/** Letters and a second point are not taken. */
export const withTyped = (item: MealItemDraft, field: ItemField, text: string) =>
  isDecimalDraft(text) ? { ...item, typed: { ...item.typed, [field]: text } } : item;

function withNumber(item: MealItemDraft, field: ItemField): MealItemDraft {
  const text = item.typed[field];
  if (text === undefined) return item;
  const value = parseMealDecimalDraft(text);
  if (field === 'amount') return isMealAmount(value) ? withAmount(item, value) : item;
  return isNutrientAmount(field, value)
    ? { ...item, [field]: value, scaledFrom: undefined, edited: 1 }
    : item;
}

/** The field was left: it holds what was typed, or again what it held before. */
export const withFieldLeft = (item: MealItemDraft, field: ItemField) => ({
  ...withNumber(item, field),
  typed: { ...item.typed, [field]: undefined },
});

/** The item as it is once every field is left. */
export const withAllTyped = (item: MealItemDraft) => FIELDS.reduce(withNumber, item);

/** From what is typed, where something is. */
export function withStep(item: MealItemDraft, direction: 1 | -1, portionStep: number) {
  const known = withFieldLeft(item, 'amount');
  return withAmount(known, mealAmountStep(known, direction, portionStep));
}

function isTypedWell(item: MealItemDraft, field: ItemField): boolean {
  const text = item.typed[field];
  if (text === undefined) return true;
  const value = parseMealDecimalDraft(text);
  return field === 'amount' ? isMealAmount(value) : isNutrientAmount(field, value);
}

const isWhole = (item: MealItemDraft) =>
  item.name.trim().length >= 1 &&
  item.name.trim().length <= MEAL_LIMITS.nameLength &&
  isMealAmount(item.amount) &&
  MEAL_UNITS.includes(item.unit);

export type EditedMeal = { title: string; items: readonly MealItemDraft[] };

export function canBeSaved({ title, items }: EditedMeal): boolean {
  const { length } = title.trim();
  return (
    length >= 1 &&
    length <= MEAL_LIMITS.titleLength &&
    items.length >= 1 &&
    items.length <= MEAL_LIMITS.items &&
    items.every((item) => isWhole(item) && FIELDS.every((field) => isTypedWell(item, field)))
  );
}

/** What a person sees of a meal and would miss. */
const seen = ({ title, items }: EditedMeal) => [
  title.trim(),
  items.map(({ id, name, unit, ...item }) => [id, name, unit, FIELDS.map((field) => item[field])]),
];

export const isSameMeal = (some: EditedMeal, other: EditedMeal) => dequal(seen(some), seen(other));
