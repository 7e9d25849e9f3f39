import { useRouter } from 'expo-router';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { LongList } from '@/screen/long-list';
import { useApp } from '@/screen/use-app';
import { dateKeyOf } from '@/store/days';
import type { LabDocumentRow } from '@/store/tables/labs';
import { Chevron, ListRow, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import { isPicture } from '../lab-report';

/** The reports that are kept, the newest first. */
export function DocumentList({ documents }: { documents: readonly LabDocumentRow[] }) {
  const { labs } = he;
  const { timeZone } = useApp();
  const router = useRouter();
  const kindOf = ({ mimeType }: LabDocumentRow) => {
    if (mimeType === 'application/pdf') return labs.attachedPdf;
    return isPicture(mimeType) ? labs.attachedImage : labs.attachedManual;
  };
  return (
    <Stack gap={0}>
      <SectionHeader title={labs.attachedReports} />
      <LongList items={documents} few={3}>
        {(document) => {
          const isSeen = document.fileUri !== null && isPicture(document.mimeType);
          return (
            <ListRow
              title={kindOf(document)}
              onPress={isSeen ? () => router.push(`/labs/${document.id}`) : undefined}
              subtitle={
                document.sampledAt
                  ? `${labs.sampledAt}: ${formatDate(document.sampledAt)}`
                  : labs.attachedWithoutValues
              }
              trailing={
                <Row gap={space.sm}>
                  <Txt variant="caption" tone="muted">
                    {formatDate(dateKeyOf(new Date(document.uploadedAt), timeZone))}
                  </Txt>
                  {isSeen ? <Chevron /> : null}
                </Row>
              }
            />
          );
        }}
      </LongList>
    </Stack>
  );
}
