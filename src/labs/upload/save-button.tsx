import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import { Banner, Button } from '@/ui';
import { findDoubt } from '../entry-doubt';
import type { LabUpload } from './use-lab-upload';

/** Saves the report. Above it, the reason for a failure or a list of doubtful values. */
export function SaveButton({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { draft, isBusy, isSaving, saveProblem, lastOf, save } = upload;
  const doubtful = draft.entries.filter((entry) => findDoubt(entry, lastOf(entry.analyteId)));
  const isEmpty = !draft.attachment && draft.entries.length === 0;
  return (
    <>
      {saveProblem ? (
        <Banner tone="warning" title={labs.saveFailedTitle} body={saveProblem} />
      ) : doubtful.length > 0 ? (
        <Banner
          tone="warning"
          title={labs.checkAgain}
          body={doubtful.map(({ analyteId }) => ANALYTES[analyteId].nameHe).join(', ')}
        />
      ) : null}
      <Button
        size="lg"
        label={labs.saveReport}
        loading={isSaving}
        disabled={isBusy || isEmpty}
        onPress={save}
      />
    </>
  );
}
