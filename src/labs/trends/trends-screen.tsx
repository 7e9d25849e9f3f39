import { useRouter } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { SubScreenHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getLabTrends, type LabTrend } from '@/store/lab-trends';
import type { LabDocumentRow } from '@/store/tables/labs';
import {
  AdaptiveGrid,
  Amount,
  Badge,
  Banner,
  Button,
  Card,
  Deferred,
  LabIcon,
  PageIntro,
  Row,
  Screen,
  SectionHeader,
  Stack,
  StateView,
  space,
  Txt,
} from '@/ui';
import { DocumentList } from './document-list';
import { TrendCard } from './trend-card';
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
          // The trends are shown without them.
          .catch((reason) => logFailure('reading the list of lab reports')(reason) ?? []),
      ]);
      return { trends, documents };
    },
    [],
    { refreshOn: [version] },
  );
  const [isEditing, setEditing] = useState(false);
  const trends = reading.error ? null : reading.data;
  // After the last value was deleted, new ones are shown as trends again.
  if (isEditing && trends?.trends.length === 0) setEditing(false);
  return (
    // The key resets the scroll position when switching views.
    <Screen key={isEditing ? 'values' : 'trends'}>
      <SubScreenHeader title={trends ? labs.title : labs.trackOverTime} />
      {trends ? (
        <Trends {...trends} isEditing={isEditing} onEdit={setEditing} />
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

function Trends({ trends, documents, isEditing, onEdit }: TrendsProps) {
  const { common, labs, uiJournal } = he;
  const router = useRouter();
  if (isEditing) return <ValueList trends={trends} onDone={() => onEdit(false)} />;
  const upload = () => router.push('/labs/upload');
  const [title, body] =
    documents.length > 0
      ? [labs.emptyMetricsTitle, labs.emptyMetricsBody]
      : [labs.emptyTitle, labs.emptyBody];
  return (
    <Stack gap={space.lg}>
      <View>
        <PageIntro
          title={labs.trackOverTime}
          subtitle={uiJournal.trendsSubtitle}
          eyebrow={common.privateToYou}
          icon={<LabIcon />}
        />
        <Banner tone="neutral" title={labs.privateNote} body={labs.countInGroups} />
      </View>
      <Deferred>
        {documents.length > 0 ? <DocumentList documents={documents} /> : null}
        {trends.length > 0 ? (
          <>
            <Totals trends={trends} />
            <AdaptiveGrid minItemWidth={310}>
              {trends.map((trend) => (
                <TrendCard key={trend.analyteId} trend={trend} />
              ))}
            </AdaptiveGrid>
            <Button variant="ghost" label={common.edit} onPress={() => onEdit(true)} />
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
        <Notes onUpload={upload} />
      </Deferred>
    </Stack>
  );
}

function Totals({ trends }: { trends: readonly LabTrend[] }) {
  const points = trends.reduce((sum, trend) => sum + trend.points.length, 0);
  return (
    <Card>
      <Row wrap gap={space.xxl} align="flex-start">
        <Amount isAbove count={trends.length} of="markers" variant="h1" />
        <Amount isAbove count={points} of="labPoints" variant="h1" />
      </Row>
    </Card>
  );
}

/** Disclaimers, the disabled export, and the link to the upload. */
function Notes({ onUpload }: { onUpload: () => void }) {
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
      <Banner tone="neutral" title={labs.noMedicalAdvice} />
      <Stack gap={space.xs}>
        <Button variant="secondary" label={labs.exportForVisit} disabled />
        <Txt variant="caption" tone="muted" align="center">
          {uiJournal.exportUnavailable}
        </Txt>
      </Stack>
      <Button label={labs.upload} onPress={onUpload} />
      <Txt variant="caption" tone="faint" align="center">
        {`${labs.privateNote} ${labs.countInGroups}`}
      </Txt>
    </>
  );
}
