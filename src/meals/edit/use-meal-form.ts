import { useState } from 'react';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { confirmsDeletion } from '@/screen/delete-chip';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useConfirmLeave } from '@/screen/use-confirm-leave';
import { updateMeal } from '@/store/meal-edit';
import { MealUpdateError } from '@/store/meal-rules';
import { deleteMeal, type MealWithItems } from '@/store/meals';
import {
  canBeSaved,
  type EditedMeal,
  editableItem,
  isSameMeal,
  updatePayload,
} from '../editor/editable-item';
import { useMealEditor } from '../editor/use-meal-editor';
import { deleteMealPhoto } from '../photos/meal-photos';

const saveErrorOf = (failure: Error) =>
  failure instanceof MealUpdateError && failure.code !== 'not-found' ? failure.code : 'unknown';

/** The state of the edit form. Nothing is stored before `saveEdits`. */
export function useMealForm({ meal, items: stored }: MealWithItems, onLeave: () => void) {
  const { store, session, timeZone } = useApp();
  const { uiJournal } = he;
  const { ownerId } = session;
  const [loaded] = useState<EditedMeal>(() => ({
    title: meal.title,
    items: stored.map(({ mealId, ...item }) => editableItem(item)),
  }));
  const [shareMode, setShareMode] = useState(meal.shareMode);
  const [isSaved, setSaved] = useState(false);

  const saving = useAction(async ({ title, items }: EditedMeal) => {
    await updateMeal(store, {
      ownerId,
      mealId: meal.id,
      expectedRevision: meal.revision,
      title,
      shareMode,
      items: items.map(updatePayload),
    });
    setSaved(true);
  });

  const removing = useAction(async () => {
    if (!(await confirmsDeletion(meal.title || uiJournal.mealDefault))) return;
    await deleteMeal(store, ownerId, meal.id, timeZone);
    await deleteMealPhoto(ownerId, meal.photoUri).catch(logFailure('deleting a meal photo'));
    onLeave();
  });

  const clearFailure = () => {
    saving.forget();
    removing.forget();
  };
  const editor = useMealEditor(loaded, { onChange: clearFailure });
  const { effective } = editor;

  const isDirty = shareMode !== meal.shareMode || !isSameMeal(effective, loaded);
  const requestLeave = useConfirmLeave(isDirty && !isSaved, onLeave);

  const failure = saving.failure ?? removing.failure;
  return {
    meal,
    editor,
    isShared: shareMode !== 'private',
    setShared(isShared: boolean) {
      setShareMode(isShared ? 'photo' : 'private');
      clearFailure();
    },
    canSave: canBeSaved(effective),
    saveEdits: () => saving.run(effective),
    isSaving: saving.running !== null,
    isSaved,
    saveError: failure && saveErrorOf(failure),
    remove: removing.run,
    requestLeave,
  };
}
export type MealForm = ReturnType<typeof useMealForm>;
