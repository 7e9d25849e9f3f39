import type { PropsWithChildren } from 'react';
import { formatDate } from '@/i18n/format';
import type { DateKey } from '@/store/days';
import { Row, space, Txt } from '@/ui';

/** A day and what it brought. Where the text is large, each has a line of its own. */
export function DayRow({ date, children }: PropsWithChildren<{ date: DateKey }>) {
  return (
    <Row wrap justify="space-between" style={{ minHeight: 60, paddingVertical: space.md }}>
      <Txt weight="medium">{formatDate(date)}</Txt>
      {children}
    </Row>
  );
}
