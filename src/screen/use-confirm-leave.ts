import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { system } from '@/platform/system';
import { useAction } from './use-action';

/** Returns a function that leaves a form, and first asks whether to discard unsaved changes. */
export function useConfirmLeave(isUnsaved: boolean, leave: () => void): () => void {
  const { continueEditing, discardChanges, unsavedBody, unsavedTitle } = he.meal;
  // A dialog, because a question in the form could be outside the visible part of it.
  const leaving = useAction(async () => {
    const answer = isUnsaved
      ? await system.ask({
          title: unsavedTitle,
          message: unsavedBody,
          buttons: [
            { id: 'stay', label: continueEditing, kind: 'cancel' },
            { id: 'leave', label: discardChanges, kind: 'destructive' },
          ],
        })
      : 'leave';
    if (answer === 'leave') leave();
  });
  useBackButton(true, leaving.run);
  return leaving.run;
}
