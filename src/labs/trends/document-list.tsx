import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { LongList } from '@/screen/long-list';
import { useApp } from '@/screen/use-app';
import { dateKeyOf } from '@/store/days';
import type { LabDocumentRow } from '@/store/tables/labs';
import { Badge, ListRow, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import { isPicture } from '../lab-report';

/** The stored reports, newest first. */
export function DocumentList({ documents }: { documents: readonly LabDocumentRow[] }) {
  const { common, labs } = he;
  const { timeZone } = useApp();
  const kindOf = ({ mimeType }: LabDocumentRow) => {
    if (mimeType === 'application/pdf') return labs.attachedPdf;
    return isPicture(mimeType) ? labs.attachedImage : labs.attachedManual;
  };
  return (
    <Stack gap={0}>
      <SectionHeader title={labs.attachedReports} />
      <LongList items={documents}>
        {(document) => (
          <ListRow
            title={kindOf(document)}
            subtitle={
              document.sampledAt
                ? `${labs.sampledAt}: ${formatDate(document.sampledAt)}`
                : labs.attachedWithoutValues
            }
            trailing={
              <Row gap={space.sm} wrap>
                {document.isDemo ? <Badge tone="demo" label={common.exampleOnly} /> : null}
                <Txt variant="caption" tone="muted">
                  {formatDate(dateKeyOf(new Date(document.uploadedAt), timeZone))}
                </Txt>
              </Row>
            }
          />
        )}
      </LongList>
    </Stack>
  );
}
