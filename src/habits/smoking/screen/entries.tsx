import { Fragment, useState } from 'react';
import { fill } from '@/i18n/fill';
import { formatDate, formatNumber } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Button, Card, Divider, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import type { SmokingHistory } from '../smoking-history';
import { entryTime } from './wording';

const MORE = 30;

type Line = { id: string; label: string; time: string };

/** The newest first. */
function Lines({ lines }: { lines: readonly Line[] }) {
  return lines.map(({ id, label, time }, index) => (
    <Fragment key={id}>
      {index > 0 ? <Divider /> : null}
      <Row wrap justify="space-between" style={{ paddingVertical: space.sm }}>
        <Txt>{label}</Txt>
        <Txt weight="medium">{time}</Txt>
      </Row>
    </Fragment>
  ));
}

export function TodayEntries({ rows }: { rows: SmokingHistory['todayRows'] }) {
  const { smoking } = useApp().strings;
  if (rows.length === 0) return null;
  const lines = rows.map((row, index) => ({
    id: row.id,
    label: fill(smoking.entryNumber, { number: formatNumber(index + 1) }),
    time: entryTime(row),
  }));
  return (
    <Card>
      <SectionHeader title={smoking.entriesToday} />
      <Lines lines={lines.toReversed()} />
    </Card>
  );
}

export function EarlierEntries({ rows }: { rows: SmokingHistory['earlierRows'] }) {
  const { smoking } = useApp().strings;
  const [open, setOpen] = useState(false);
  const [count, setCount] = useState(MORE);
  if (rows.length === 0) return null;
  const lines = rows
    .slice(-count)
    .map((row) => ({ id: row.id, label: formatDate(row.date), time: entryTime(row) }));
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
          <Lines lines={lines.toReversed()} />
          {count < rows.length ? (
            <Button
              variant="ghost"
              label={smoking.moreEntries}
              onPress={() => setCount(count + MORE)}
            />
          ) : null}
        </Card>
      ) : null}
    </Stack>
  );
}
