/*
 * Shows the empty state for a meal without ingredients, with a button that calls the editor's
 * `addManualItem`. The caller decides when.
 */
import { he } from '@/i18n/he';
import { StateView } from '@/ui';
import type { MealEditor } from './use-meal-editor';

export function NoItems({ editor }: { editor: MealEditor }) {
  const { meal } = he;
  return (
    <StateView
      compact
      state="empty"
      title={meal.editEmptyItemsTitle}
      body={meal.editEmptyItemsBody}
      actionLabel={meal.addItem}
      onAction={editor.addManualItem}
    />
  );
}
