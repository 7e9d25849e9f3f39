import { Fragment, useState } from 'react';
import { fill } from '@/i18n/fill';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { CigaretteEntryRow } from '@/store/tables/smoking';
import { Button, Card, Divider, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import type { SmokingHistory } from '../smoking-history';
import { entryTime } from './wording';

type EntryListProps = {
  rows: readonly CigaretteEntryRow[];
  /** The text beside the time. The earliest row has the index 0. */
  label: (row: CigaretteEntryRow, index: number) => string;
};

/** Lists the rows with the newest first. */
function EntryList({ rows, label }: EntryListProps) {
  return rows
    .map((row, index) => (
      <Fragment key={row.id}>
        {index < rows.length - 1 ? <Divider /> : null}
        <Row wrap justify="space-between" style={{ paddingVertical: space.sm }}>
          <Txt>{label(row, index)}</Txt>
          <Txt weight="medium">{entryTime(row.at, row.timezone)}</Txt>
        </Row>
      </Fragment>
    ))
    .reverse();
}

export function TodayEntries({ rows }: { rows: SmokingHistory['todayRows'] }) {
  const { smoking } = he;
  return (
    <Stack gap={space.sm}>
      <SectionHeader title={smoking.entriesToday} />
      <Card>
        {rows.length === 0 ? <Txt>{smoking.noEntriesToday}</Txt> : null}
        <EntryList
          rows={rows}
          label={(_, index) => fill(smoking.entryNumber, { number: formatNumber(index + 1) })}
        />
      </Card>
    </Stack>
  );
}

const PAGE_SIZE = 30;

export function EarlierEntries({ rows }: Pick<SmokingHistory, 'rows'>) {
  const { smoking } = he;
  const [isOpen, setOpen] = useState(false);
  const [count, setCount] = useState(PAGE_SIZE);
  if (rows.length === 0) return null;
  return (
    <Card>
      <Stack>
        <Button
          variant="secondary"
          label={isOpen ? smoking.hideEntries : smoking.showEntries}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
        />
        {isOpen ? (
          <Stack gap={0}>
            <EntryList rows={rows.slice(-count)} label={({ date }) => ltr(date)} />
          </Stack>
        ) : null}
        {isOpen && count < rows.length ? (
          <Button
            variant="ghost"
            label={smoking.moreEntries}
            onPress={() => setCount(count + PAGE_SIZE)}
          />
        ) : null}
      </Stack>
    </Card>
  );
}
