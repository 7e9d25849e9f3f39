import { dequal } from 'dequal';
import { MEAL_UNITS, type MealUnit } from '@/store/enums';
import { isMeasured, MEAL_LIMITS, type MealItemInput } from '@/store/meal-rules';
import { NUTRIENT_NAMES, NUTRIENTS, type Nutrient, UNKNOWN_NUTRITION } from '@/store/nutrients';
import { isDecimalDraft, isMealAmount, mealAmountStep, parseMealDecimalDraft } from '../amounts';
import {
  type ItemAmount,
  setItemNutrient,
  setItemUnit,
  setSteppedAmount,
  setTypedAmount,
} from './item-amount';

export type ItemField = 'amount' | Nutrient;
const FIELDS: readonly ItemField[] = ['amount', ...NUTRIENT_NAMES];

/** A number field that is being edited. The value is null if it is empty, and NaN if it is unreadable. */
type FieldDraft = { text: string; value: number | null };

/** An item that is being edited. Without an `id` it was added in the form. */
export type MealItemDraft = MealItemInput &
  ItemAmount & {
    /** Identifies the item in the form, also among items with the same content. */
    clientKey: string;
    /** Whether the details are expanded. */
    isOpen: boolean;
    drafts: Partial<Record<ItemField, FieldDraft>>;
  };

let itemCount = 0;
export function editableItem(item: MealItemInput, isOpen = false): MealItemDraft {
  itemCount += 1;
  return { ...item, clientKey: `${item.id ?? 'new_item'}_${itemCount}`, isOpen, drafts: {} };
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

/** The item as the store takes it. */
export const updatePayload = ({
  clientKey,
  isOpen,
  drafts,
  food,
  typed,
  ...item
}: MealItemDraft): MealItemInput => item;

const isNutrientAmount = (name: Nutrient, value: number | null) =>
  value === null || (value >= 0 && value <= NUTRIENTS[name].most);

/** Applies the text of a number field to the item, if it is a valid number. */
function applyFieldDraft(item: MealItemDraft, field: ItemField): MealItemDraft {
  const draft = item.drafts[field];
  if (!draft) return item;
  const { text, value } = draft;
  if (field === 'amount') return isMealAmount(value) ? setTypedAmount(item, value, text) : item;
  return isNutrientAmount(field, value) ? setItemNutrient(item, field, value) : item;
}

const withDraft = (item: MealItemDraft, field: ItemField, draft: FieldDraft): MealItemDraft => ({
  ...item,
  drafts: { ...item.drafts, [field]: draft },
});

const parseField = (text: string, field: ItemField, { unit }: MealItemDraft) =>
  parseMealDecimalDraft(text, field === 'amount' && !isMeasured(unit));

/** Sets the text of a stored meal's field: it refuses letters, and a lone point counts as empty. */
export function setFieldDraft(item: MealItemDraft, field: ItemField, text: string) {
  if (!isDecimalDraft(text)) return item;
  const value = parseField(text, field, item);
  return withDraft(item, field, { text, value: Number.isNaN(value) ? null : value });
}

/** Sets the text of a new meal's field, which takes any text. */
export const setReviewDraft = (item: MealItemDraft, field: ItemField, text: string) =>
  withDraft(item, field, { text, value: parseField(text, field, item) });

/** Applies a field's text when the field loses focus. An invalid text is discarded. */
export const commitFieldDraft = (item: MealItemDraft, field: ItemField) => ({
  ...applyFieldDraft(item, field),
  drafts: { ...item.drafts, [field]: undefined },
});

/** The item with the texts of all its number fields applied. */
export const effectiveItem = (item: MealItemDraft) => FIELDS.reduce(applyFieldDraft, item);

/** Changes the amount by one press of plus or minus, starting from the texts of the number fields. */
export function stepItemAmount(item: MealItemDraft, direction: 1 | -1, portionStep: number) {
  const committed = FIELDS.reduce(commitFieldDraft, item);
  return setSteppedAmount(committed, mealAmountStep(committed, direction, portionStep));
}

/** Chooses the unit. A press doesn't blur the amount's field, so its text may be for the new unit. */
export const chooseUnit = (item: MealItemDraft, unit: MealUnit) =>
  setItemUnit(isDraftValid(item, 'amount') ? commitFieldDraft(item, 'amount') : item, unit);

function isDraftValid(item: MealItemDraft, field: ItemField): boolean {
  const draft = item.drafts[field];
  if (!draft) return true;
  const { value } = draft;
  return field === 'amount' ? isMealAmount(value) : isNutrientAmount(field, value);
}

const isComplete = (item: MealItemDraft) =>
  item.name.trim().length >= 1 &&
  item.name.trim().length <= MEAL_LIMITS.nameLength &&
  isMealAmount(item.amount) &&
  MEAL_UNITS.includes(item.unit) &&
  NUTRIENT_NAMES.every((name) => isNutrientAmount(name, item[name]));

export type EditedMeal = { title: string; items: readonly MealItemDraft[] };

export function canBeSaved({ title, items }: EditedMeal): boolean {
  const { length } = title.trim();
  return (
    length >= 1 &&
    length <= MEAL_LIMITS.titleLength &&
    items.length >= 1 &&
    items.length <= MEAL_LIMITS.items &&
    items.every((item) => isComplete(item) && FIELDS.every((field) => isDraftValid(item, field)))
  );
}

/** The parts of a meal that count as unsaved changes. */
const comparable = ({ title, items }: EditedMeal) => [
  title.trim(),
  items.map(({ id, name, unit, ...item }) => [id, name, unit, FIELDS.map((field) => item[field])]),
];

export const isSameMeal = (one: EditedMeal, other: EditedMeal) =>
  dequal(comparable(one), comparable(other));
