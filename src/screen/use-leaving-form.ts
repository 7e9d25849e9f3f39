import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { system } from '@/platform/system';
import { useAction } from './use-action';

/** The way out of a form: what was changed and not saved goes only once the person says so. */
export function useLeavingForm(isUnsaved: boolean, leave: () => void): () => void {
  const { continueEditing, discardChanges, unsavedBody, unsavedTitle } = he.meal;
  // Asked in a dialog: nobody knows how far down the form the person is.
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
