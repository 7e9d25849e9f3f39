import { Fragment, useState } from 'react';
import { fill } from '@/i18n/fill';
import { formatDate, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Button, Card, Divider, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import type { SmokingHistory } from '../smoking-history';
import { minuteLabel } from './wording';

const MORE = 30;
/** Enough to see the last hours, without pushing the rest of the screen away. */
const FIRST_TODAY = 5;

type Entry = { id: string; label: string; time: string };

/** The newest first; a button shows more. */
function EntryList({ entries, first }: { entries: readonly Entry[]; first: number }) {
  const { smoking } = he;
  const [count, setCount] = useState(first);
  return (
    <>
      {entries
        .slice(-count)
        .reverse()
        .map(({ id, label, time }, index) => (
          <Fragment key={id}>
            {index > 0 ? <Divider /> : null}
            <Row wrap justify="space-between" style={{ paddingVertical: space.sm }}>
              <Txt>{label}</Txt>
              <Txt weight="medium">{time}</Txt>
            </Row>
          </Fragment>
        ))}
      {count < entries.length ? (
        <Button
          variant="ghost"
          label={smoking.moreEntries}
          onPress={() => setCount(count + MORE)}
          style={{ marginTop: space.sm }}
        />
      ) : null}
    </>
  );
}

export function TodayEntries({ rows }: { rows: SmokingHistory['todayRows'] }) {
  const { smoking } = he;
  if (rows.length === 0) return null;
  const entries = rows.map((row, index) => ({
    id: row.id,
    label: fill(smoking.entryNumber, { number: formatNumber(index + 1) }),
    time: minuteLabel(row.minuteOfDay),
  }));
  return (
    <Card>
      <SectionHeader title={smoking.entriesToday} />
      <EntryList entries={entries} first={FIRST_TODAY} />
    </Card>
  );
}

export function EarlierEntries({ rows }: { rows: SmokingHistory['earlierRows'] }) {
  const { smoking } = he;
  const [open, setOpen] = useState(false);
  if (rows.length === 0) return null;
  const entries = rows.map((row) => ({
    id: row.id,
    label: formatDate(row.date),
    time: minuteLabel(row.minuteOfDay),
  }));
  return (
    <Stack>
      <Button
        variant="ghost"
        label={open ? smoking.hideEntries : smoking.showEntries}
        aria-expanded={open}
        onPress={() => setOpen(!open)}
      />
      {open ? (
        <Card>
          <EntryList entries={entries} first={MORE} />
        </Card>
      ) : null}
    </Stack>
  );
}
