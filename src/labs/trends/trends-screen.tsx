import { useRouter } from 'expo-router';
import { useState } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getLabTrends, type LabTrend } from '@/store/lab-trends';
import type { LabDocumentRow } from '@/store/tables/labs';
import {
  Badge,
  Banner,
  Button,
  Card,
  Later,
  Row,
  Screen,
  SectionHeader,
  Stack,
  StateView,
  space,
  Txt,
} from '@/ui';
import { DocumentList } from './document-list';
import { OverviewCard } from './overview-card';
import { ValueList } from './value-list';

export function LabTrendsScreen() {
  const { session, store, version } = useApp();
  const { labs, uiJournal } = he;
  const { ownerId } = session;
  const reading = useAsyncData(
    async () => {
      const newestFirst = { column: 'uploadedAt', direction: 'desc' } as const;
      const [trends, documents] = await Promise.all([
        getLabTrends(store, ownerId),
        store
          .all('lab_document', { where: { ownerId }, orderBy: newestFirst })
          // The values are worth showing without them.
          .catch(() => []),
      ]);
      return { trends, documents };
    },
    [],
    [version],
  );
  const [isEditing, setEditing] = useState(false);
  return (
    // Another one for each view, so that each begins at its top.
    <Screen key={isEditing ? 'removal' : 'trends'}>
      <SubScreenHeader title={labs.title} subtitle={uiJournal.trendsSubtitle} />
      {reading.data && !reading.error ? (
        <Trends {...reading.data} isEditing={isEditing} onEdit={setEditing} />
      ) : (
        <MissingData
          reading={reading}
          title={uiJournal.loadFailed}
          body={uiJournal.loadFailedBody}
        />
      )}
    </Screen>
  );
}

type TrendsProps = {
  trends: readonly LabTrend[];
  documents: readonly LabDocumentRow[];
  isEditing: boolean;
  onEdit: (isEditing: boolean) => void;
};

function Trends({ trends: all, documents, isEditing, onEdit }: TrendsProps) {
  const { labs } = he;
  const router = useRouter();
  const trends = all.filter(({ points }) => points.length > 0);
  if (isEditing) return <ValueList trends={trends} onDone={() => onEdit(false)} />;
  const upload = () => router.push('/labs/upload');
  const [title, body] =
    documents.length > 0
      ? [labs.emptyMetricsTitle, labs.emptyMetricsBody]
      : [labs.emptyTitle, labs.emptyBody];
  return (
    <Stack gap={space.lg}>
      {trends.length > 0 ? (
        <>
          <OverviewCard trends={trends} />
          <Button label={labs.upload} onPress={upload} />
          <Button variant="ghost" label={labs.removeValue} onPress={() => onEdit(true)} />
        </>
      ) : (
        <StateView
          state="empty"
          title={title}
          body={body}
          actionLabel={labs.upload}
          onAction={upload}
        />
      )}
      <Later>
        {documents.length > 0 ? <DocumentList documents={documents} /> : null}
        <Notes />
      </Later>
    </Stack>
  );
}

/** What these pages do not claim, and who does not see them. */
function Notes() {
  const { insights, journal, labs, sleep, uiJournal } = he;
  return (
    <>
      <Stack gap={0}>
        <SectionHeader title={labs.habitsAlongside} />
        <Card>
          <Stack>
            <Txt variant="bodySm">{insights.noCorrelationClaim}</Txt>
            <Row wrap>
              {[journal.activity, journal.nutritionTitle, sleep.title].map((label) => (
                <Badge key={label} label={label} />
              ))}
            </Row>
          </Stack>
        </Card>
      </Stack>
      <Banner
        tone="neutral"
        title={`${labs.privateNote} ${labs.countInGroups}`}
        body={labs.noMedicalAdvice}
      />
      <Stack gap={space.xs}>
        <Button variant="secondary" label={labs.exportForVisit} disabled />
        <Txt variant="caption" tone="muted" align="center">
          {uiJournal.exportUnavailable}
        </Txt>
      </Stack>
    </>
  );
}
