import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { ANALYTES, type AnalyteId } from '@/store/analytes';
import type { LabPoint, LabTrend } from '@/store/lab-trends';
import {
  Banner,
  Button,
  Chip,
  ListRow,
  Row,
  ScreenBar,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';
import { LongList } from '../../long-list';
import { formatLabValue } from '../format-value';
import { useRemoval } from './use-removal';

type Value = { id: string; analyteId: AnalyteId; point: LabPoint };

const newestFirst = (trends: readonly LabTrend[]): Value[] =>
  trends
    .flatMap(({ analyteId, points }) =>
      points.map((point) => ({ id: point.resultId, analyteId, point })),
    )
    .toSorted((a, b) => b.point.sampledAt.localeCompare(a.point.sampledAt));

type ValueListProps = { trends: readonly LabTrend[]; onDone: () => void };

/** Every value by itself: a wrong one can be taken out, and brought back until the person is done. */
export function ValueList({ trends, onDone }: ValueListProps) {
  const { common, labs, uiJournal } = useApp().strings;
  const { remove, undo, canUndo, hasFailed } = useRemoval();
  // A value that goes keeps its place: no other one may come under the finger.
  const [values] = useState(() => newestFirst(trends));
  const kept = new Set(newestFirst(trends).map(({ id }) => id));
  return (
    <>
      <SectionHeader title={uiJournal.measurements} />
      <LongList items={values} few={20}>
        {(value) => (
          <ValueRow value={value} isKept={kept.has(value.id)} onRemove={() => remove(value.id)} />
        )}
      </LongList>
      <ScreenBar>
        <Stack gap={space.sm}>
          {hasFailed ? <Banner tone="warning" title={labs.saveFailedTitle} /> : null}
          <Row align="stretch">
            <Button label={common.done} onPress={onDone} style={styles.half} />
            <Button
              variant="secondary"
              label={common.undo}
              disabled={!canUndo}
              onPress={undo}
              style={styles.half}
            />
          </Row>
        </Stack>
      </ScreenBar>
    </>
  );
}

const styles = StyleSheet.create({ half: { flex: 1 } });

type ValueRowProps = { value: Value; isKept: boolean; onRemove: () => void };

function ValueRow({ value: { analyteId, point }, isKept, onRemove }: ValueRowProps) {
  const { common, labs } = useApp().strings;
  const name = ANALYTES[analyteId].nameHe;
  const told = `${formatDate(point.sampledAt)} · ${formatLabValue(analyteId, point)}`;
  return (
    <ListRow
      title={name}
      subtitle={told}
      trailing={
        isKept ? (
          <Chip
            tone="danger"
            label={common.delete}
            accessibilityLabel={`${common.delete}: ${name}, ${told}`}
            onPress={onRemove}
          />
        ) : (
          <Txt tone="muted">{labs.valueRemoved}</Txt>
        )
      }
    />
  );
}
