import { he } from '@/i18n/he';
import { Banner, Button, Card, ScrollIntoView, Stack, space, Txt } from '@/ui';
import type { LabUpload } from './use-lab-upload';

/** Extracts the values by AI. Needs consent for each document. */
export function ReadingCard({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  return (
    <Card>
      <Stack>
        <Stack gap={space.xs}>
          <Txt variant="h3" weight="bold">
            {labs.aiTitle}
          </Txt>
          <Txt variant="bodySm" tone="muted">
            {labs.aiIntro}
          </Txt>
        </Stack>
        <Txt variant="bodySm">{labs.aiDisclosure}</Txt>
        <Txt variant="caption" tone="muted">
          {labs.aiLimit}
        </Txt>
        {upload.draft.reading ? (
          <Banner isLive title={labs.aiReviewTitle} body={labs.aiReviewBody} />
        ) : (
          <Availability upload={upload} />
        )}
      </Stack>
    </Card>
  );
}

function Availability({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { data, error, loading, reload } = upload.reading.service;
  if (loading) return <Banner title={labs.aiCheckingTitle} body={labs.aiCheckingBody} />;
  if (error || !data) {
    return (
      <>
        <Banner tone="warning" title={labs.aiStatusFailedTitle} body={labs.aiStatusFailedBody} />
        <Button variant="secondary" label={labs.aiRetryStatus} onPress={reload} />
      </>
    );
  }
  if (!data.available) {
    return <Banner tone="neutral" title={labs.aiUnavailable} body={labs.aiUnavailableBody} />;
  }
  return <Consent upload={upload} />;
}

function Consent({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { draft, isBusy, reading, consent } = upload;
  const { phase, failure, read } = reading;
  if (!draft.consentAt) {
    return <Button label={labs.aiConsentAction} disabled={isBusy} onPress={consent} />;
  }
  return (
    <>
      <Banner title={labs.aiConsentGiven} body={labs.aiConsentOneFile} />
      <Button
        label={labs.aiAnalyzeAction}
        loading={phase !== null}
        disabled={isBusy}
        onPress={() => draft.attachment && read(draft.attachment)}
      />
      {phase ? (
        <Banner
          title={labs.aiWorkingTitle}
          body={phase === 'reading' ? labs.aiReadingBody : labs.aiAnalyzingBody}
        />
      ) : null}
      {failure ? (
        <ScrollIntoView key={failure}>
          <Banner tone="warning" title={labs.aiErrorTitle} body={failure} />
        </ScrollIntoView>
      ) : null}
    </>
  );
}
