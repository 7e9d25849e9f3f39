import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getLabTrends, type LabTrend } from '@/store/lab-trends';
import { Banner, Button, Card, Screen, Stack, StateView, space, Txt } from '@/ui';
import { type LabDraft, newLabDraft, readLabDraft } from '../lab-draft';
import { DocumentCard } from './document-card';
import { ReadingCard } from './reading-card';
import { ReportFields } from './report-fields';
import { SaveButton } from './save-button';
import { SavedView } from './saved-view';
import { type LabUpload, useLabUpload } from './use-lab-upload';
import { ValuesCard } from './values-card';

/** Adds a lab report: a document, values read from it or typed, and the sample date. */
export function LabUploadScreen() {
  const { session, store } = useApp();
  const { data } = useAsyncData(async () => {
    const { ownerId } = session;
    const [draft, trends] = await Promise.all([
      readLabDraft(store, ownerId).catch(
        (reason) => logFailure('reading the lab report draft')(reason) ?? newLabDraft(),
      ),
      getLabTrends(store, ownerId).catch(
        (reason) => logFailure('reading earlier lab values')(reason) ?? [],
      ),
    ]);
    return { draft, trends };
  }, []);
  if (data) return <Upload {...data} />;
  return (
    <Screen>
      <SubScreenHeader title={he.labs.upload} />
      <StateView state="loading" title={he.states.loadingTitle} />
    </Screen>
  );
}

function Upload({ draft, trends }: { draft: LabDraft; trends: readonly LabTrend[] }) {
  const upload = useLabUpload(draft, trends);
  if (upload.saved) return <SavedView {...upload.saved} />;
  return <FormView upload={upload} />;
}

function FormView({ upload }: { upload: LabUpload }) {
  const { labs, uiJournal } = he;
  const router = useRouter();
  return (
    <Screen>
      <SubScreenHeader title={labs.upload} subtitle={uiJournal.labSubtitle} />
      <Stack gap={space.lg}>
        <Banner title={labs.localEntryTitle} body={labs.localEntryBody} />
        <DocumentCard upload={upload} />
        {upload.draft.attachment ? <ReadingCard upload={upload} /> : null}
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
