import { useState } from 'react';
import { isDecimalDraft } from '@/food/amounts';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { updateMeal } from '@/store/meal-edit';
import { MEAL_LIMITS, MealUpdateError } from '@/store/meal-rules';
import { deleteMeal, type MealWithItems } from '@/store/meals';
import {
  areDraftsValid,
  canBeSaved,
  type Drafts,
  draftKey,
  type EditableMealItem,
  type EditedMeal,
  editableItem,
  isSameMeal,
  type NumberField,
  newEditableItem,
  updatePayload,
  withDraft,
  withDrafts,
} from './editable-item';

type SaveError = 'conflict' | 'invalid' | 'unknown';

const saveErrorOf = (failure: Error): SaveError =>
  failure instanceof MealUpdateError && failure.code !== 'not-found' ? failure.code : 'unknown';

/** Everything that is changed stays here until it is saved. */
export function useMealForm({ meal, items: stored }: MealWithItems, onLeave: () => void) {
  const { store, session, timeZone, refresh } = useApp();
  const { ownerId } = session;
  const [loaded] = useState<EditedMeal>(() => ({
    title: meal.title,
    shareMode: meal.shareMode,
    items: stored.map(editableItem),
  }));
  const [edited, setEdited] = useState(loaded);
  const [drafts, setDrafts] = useState<Drafts>({});
  const [openItems, setOpenItems] = useState<readonly string[]>([]);
  const [isWarned, warn] = useState(false);

  // What is typed counts at once, also before its field is left.
  const effective = { ...edited, items: edited.items.map((item) => withDrafts(item, drafts)) };
  const canSave = areDraftsValid(edited.items, drafts) && canBeSaved(effective);

  const saving = useAction(async () => {
    await updateMeal(store, {
      ownerId,
      mealId: meal.id,
      expectedRevision: meal.revision,
      ...effective,
      items: effective.items.map(updatePayload),
    });
    refresh();
    return 'saved' as const;
  });
  const removing = useAction(async () => {
    await deleteMeal(store, ownerId, meal.id, timeZone);
    refresh();
    onLeave();
  });
  const isSaved = saving.result !== null;
  const failure = saving.failure ?? removing.failure;

  const requestLeave = () => {
    if (isSameMeal(effective, loaded)) onLeave();
    else warn(true);
  };
  useBackButton(true, isSaved ? onLeave : requestLeave);

  function change(next: (known: EditedMeal) => EditedMeal) {
    setEdited(next);
    saving.forget();
    removing.forget();
    warn(false);
  }
  const changeItem = (
    { clientKey }: EditableMealItem,
    next: (item: EditableMealItem) => EditableMealItem,
  ) =>
    change((known) => ({
      ...known,
      items: known.items.map((item) => (item.clientKey === clientKey ? next(item) : item)),
    }));

  return {
    meal,
    ...edited,
    effectiveItems: effective.items,
    canSave,
    isSaving: saving.running !== null,
    isSaved,
    saveError: failure && saveErrorOf(failure),
    save: () => (canSave ? saving.run() : undefined),
    remove: removing.run,

    isWarned,
    requestLeave,
    continueEditing: () => warn(false),

    rename: (title: string) => change((known) => ({ ...known, title })),
    share(isShared: boolean) {
      setEdited((known) => ({ ...known, shareMode: isShared ? 'photo' : 'private' }));
      saving.forget();
    },

    changeItem,
    addItem() {
      if (edited.items.length >= MEAL_LIMITS.items) return;
      const item = newEditableItem();
      change((known) => ({ ...known, items: [...known.items, item] }));
      setOpenItems((known) => [...known, item.clientKey]);
    },
    dropItem({ clientKey }: EditableMealItem) {
      change((known) => ({
        ...known,
        items: known.items.filter((item) => item.clientKey !== clientKey),
      }));
      setDrafts((known) =>
        Object.fromEntries(Object.entries(known).filter(([key]) => !key.endsWith(`:${clientKey}`))),
      );
    },
    isOpen: ({ clientKey }: EditableMealItem) => openItems.includes(clientKey),
    toggleItem: ({ clientKey }: EditableMealItem) =>
      setOpenItems((known) =>
        known.includes(clientKey)
          ? known.filter((key) => key !== clientKey)
          : [...known, clientKey],
      ),

    draftOf: (item: EditableMealItem, field: NumberField) => drafts[draftKey(field, item)],
    type(item: EditableMealItem, field: NumberField, text: string) {
      if (isDecimalDraft(text)) {
        setDrafts((known) => ({ ...known, [draftKey(field, item)]: text }));
      }
    },
    /** Takes over what was typed, or shows again what was there. */
    leaveField(item: EditableMealItem, field: NumberField) {
      const key = draftKey(field, item);
      const { [key]: text, ...others } = drafts;
      if (text === undefined) return;
      setDrafts(others);
      changeItem(item, (known) => withDraft(known, field, text));
    },
  };
}
export type MealForm = ReturnType<typeof useMealForm>;
