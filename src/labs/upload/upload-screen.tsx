import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { SubScreenHeader, useGoBack } from '@/screen/headers';
import { useConfirmLeave } from '@/screen/use-confirm-leave';
import { Banner, Button, Card, Screen, Stack, space, Txt } from '@/ui';
import { DocumentCard } from './document-card';
import { ReadingCard } from './reading-card';
import { ReportFields } from './report-fields';
import { SaveButton } from './save-button';
import { SavedView } from './saved-view';
import { type LabUpload, useLabUpload } from './use-lab-upload';
import { ValuesCard } from './values-card';

/** Adds a lab report: a document, values read from it or typed, and the sample date. */
export function LabUploadScreen() {
  const upload = useLabUpload();
  return upload.saved ? <SavedView {...upload.saved} /> : <FormView upload={upload} />;
}

function FormView({ upload }: { upload: LabUpload }) {
  const { labs, uiJournal } = he;
  const router = useRouter();
  const { attachment, entries } = upload.draft;
  const onBack = useConfirmLeave(attachment !== null || entries.length > 0, useGoBack());
  return (
    <Screen>
      <SubScreenHeader title={labs.upload} subtitle={uiJournal.labSubtitle} onBack={onBack} />
      <Stack gap={space.lg}>
        <Banner title={labs.localEntryTitle} body={labs.localEntryBody} />
        <DocumentCard upload={upload} />
        {attachment ? <ReadingCard upload={upload} /> : null}
        <Card>
          <Stack>
            <Txt variant="h3" weight="bold">
              {labs.reportDetails}
            </Txt>
            <ReportFields upload={upload} />
            <Txt variant="caption" tone="muted">
              {labs.sampleDateHint}
            </Txt>
          </Stack>
        </Card>
        <ValuesCard upload={upload} />
        <Banner tone="neutral" title={labs.confirmMeaning} body={labs.noMedicalAdvice} />
        <SaveButton upload={upload} />
        <Button
          variant="ghost"
          label={labs.viewTrends}
          onPress={() => router.push('/labs/trends')}
        />
      </Stack>
    </Screen>
  );
}
