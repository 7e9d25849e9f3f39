import { he } from '@/i18n/he';
import { Banner, Button } from '@/ui';
import type { LabUpload } from './use-lab-upload';

/** Saves the report. Above it, the reason for a failure. */
export function SaveButton({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { draft, isBusy, isSaving, saveProblem, save } = upload;
  const isEmpty = !draft.attachment && draft.entries.length === 0;
  return (
    <>
      {saveProblem ? (
        <Banner tone="warning" title={labs.saveFailedTitle} body={saveProblem} />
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
