import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import type { DateKey } from '@/store/days';
import { Row, space, Txt } from '@/ui';

/** A row with a date and the day's values, which wrap below it when the text is large. */
export function DayRow({ date, children }: PropsWithChildren<{ date: DateKey }>) {
  return (
    <Row wrap justify="space-between" style={styles.row}>
      <Txt weight="medium">{formatDate(date)}</Txt>
      {children}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 60, paddingVertical: space.md, alignContent: 'center' },
});
