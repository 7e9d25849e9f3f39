import { useState } from 'react';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { system } from '@/platform/system';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { updateMeal } from '@/store/meal-edit';
import { MEAL_LIMITS, MealUpdateError } from '@/store/meal-rules';
import { deleteMeal, type MealWithItems } from '@/store/meals';
import {
  canBeSaved,
  type EditableMealItem,
  type EditedMeal,
  editableItem,
  isSameMeal,
  newEditableItem,
  updatePayload,
  withAllTyped,
} from './editable-item';

type ItemChange = (item: EditableMealItem) => EditableMealItem;

const saveErrorOf = (failure: Error) =>
  failure instanceof MealUpdateError && failure.code !== 'not-found' ? failure.code : 'unknown';

/** Everything that is changed stays here until it is saved. */
export function useMealForm({ meal, items: stored }: MealWithItems, onLeave: () => void) {
  const { store, session, strings, timeZone, refresh } = useApp();
  const { common, meal: texts, uiJournal } = strings;
  const { ownerId } = session;
  const [loaded] = useState<EditedMeal>(() => ({
    title: meal.title,
    shareMode: meal.shareMode,
    items: stored.map(editableItem),
  }));
  const [edited, setEdited] = useState(loaded);
  // What is typed counts at once, also before its field is left.
  const current = { ...edited, items: edited.items.map(withAllTyped) };
  const canSave = canBeSaved(current);

  const saving = useAction(async () => {
    await updateMeal(store, {
      ownerId,
      mealId: meal.id,
      expectedRevision: meal.revision,
      title: current.title,
      shareMode: current.shareMode,
      items: current.items.map(updatePayload),
    });
    refresh();
    return 'saved' as const;
  });
  const isSaved = saving.result !== null;

  const removing = useAction(async () => {
    const answer = await system.ask({
      title: `${common.delete}: ${meal.title || uiJournal.mealDefault}`,
      buttons: [
        { id: 'keep', label: common.cancel, kind: 'cancel' },
        { id: 'delete', label: common.delete, kind: 'destructive' },
      ],
    });
    if (answer !== 'delete') return;
    await deleteMeal(store, ownerId, meal.id, timeZone);
    refresh();
    onLeave();
  });

  // Asked in a dialog: nobody knows how far down the form the person is.
  const leaving = useAction(async () => {
    const answer = isSameMeal(current, loaded)
      ? 'leave'
      : await system.ask({
          title: texts.unsavedTitle,
          message: texts.unsavedBody,
          buttons: [
            { id: 'stay', label: texts.continueEditing, kind: 'cancel' },
            { id: 'leave', label: texts.discardChanges, kind: 'destructive' },
          ],
        });
    if (answer === 'leave') onLeave();
  });
  useBackButton(true, isSaved ? onLeave : leaving.run);

  /** Of a single item, also what is only about the form: what is open and what is typed. */
  const setItem = ({ clientKey }: EditableMealItem, next: ItemChange) =>
    setEdited((known) => ({
      ...known,
      items: known.items.map((item) => (item.clientKey === clientKey ? next(item) : item)),
    }));

  function change(next: (known: EditedMeal) => Partial<EditedMeal>) {
    setEdited((known) => ({ ...known, ...next(known) }));
    saving.forget();
    removing.forget();
  }
  const failure = saving.failure ?? removing.failure;

  return {
    meal,
    ...edited,
    currentItems: current.items,
    canSave,
    isSaved,
    isSaving: saving.running !== null,
    saveError: failure && saveErrorOf(failure),
    save: saving.run,
    remove: removing.run,
    requestLeave: leaving.run,

    rename: (title: string) => change(() => ({ title })),
    share: (isShared: boolean) => change(() => ({ shareMode: isShared ? 'photo' : 'private' })),
    setItem,
    changeItem(item: EditableMealItem, next: ItemChange) {
      setItem(item, next);
      change(() => ({}));
    },
    addItem() {
      const item = newEditableItem();
      change(({ items }) => (items.length < MEAL_LIMITS.items ? { items: [...items, item] } : {}));
    },
    dropItem: ({ clientKey }: EditableMealItem) =>
      change(({ items }) => ({ items: items.filter((item) => item.clientKey !== clientKey) })),
  };
}
export type MealForm = ReturnType<typeof useMealForm>;
