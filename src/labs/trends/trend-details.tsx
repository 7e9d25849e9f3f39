import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { counted } from '@/i18n/counted';
import { formatDate, formatDateRange, formatSigned, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import { compareLastTwo, type LabTrend } from '@/store/lab-trends';
import { Badge, Button, ChartFrame, Fact, LineChart, Row, Stack, space, Txt, useTheme } from '@/ui';
import { formatLabNumber, formatLabValue } from '../format-value';
import { leastSpanOf, trendPoints } from './trend-points';

/** How a value went over the years, and what to know before comparing. */
export function TrendDetails({ trend }: { trend: LabTrend }) {
  const { labs, uiJournal } = he;
  const { colors } = useTheme();
  const { analyteId, points, segments } = trend;
  const { nameHe, decimals } = ANALYTES[analyteId];
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) return null;
  const value = formatLabValue(analyteId, last);
  const change = compareLastTwo(trend);
  // Also with the sign of what a laboratory measures no further: ">60".
  const numbers = new Map(
    points.map((point) => [point.resultId, ltr(formatLabNumber(analyteId, point))]),
  );
  return (
    <Stack style={styles.details}>
      <ChartFrame
        title={labs.trackOverTime}
        unit={last.unit}
        period={formatDateRange(first.sampledAt, last.sampledAt)}
        hasData
        accessibleSummary={`${nameHe}, ${counted(points.length, 'labPoints')}. ${uiJournal.lastValue} ${value}`}
      >
        <LineChart
          points={trendPoints(trend)}
          color={colors.action}
          leastSpan={leastSpanOf(last.value)}
          formatValue={(_, key) => numbers.get(key) ?? ''}
        />
      </ChartFrame>
      <Cautions trend={trend} />
      {change ? (
        <Txt variant="caption" tone="muted">
          {`${uiJournal.changeBetween} (${formatDateRange(change.fromDate, change.toDate)}): ${ltr(`${formatSigned(change.deltaAbsolute, decimals)} ${last.unit}`)}`}
        </Txt>
      ) : null}
      {segments.length > 1 ? (
        <Txt variant="caption" tone="warning">
          {uiJournal.disconnectedLine}
        </Txt>
      ) : null}
      <EveryValue trend={trend} />
    </Stack>
  );
}

/** The chart writes only the highest and the lowest; the others are here, the newest first. */
function EveryValue({ trend: { analyteId, points } }: { trend: LabTrend }) {
  const { labs } = he;
  const [isOpen, setOpen] = useState(false);
  return (
    <Stack gap={space.xs}>
      <Button
        variant="ghost"
        label={isOpen ? labs.hideValues : labs.showValues}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen
        ? points
            .toReversed()
            .map((point) => (
              <Fact
                key={point.resultId}
                name={formatDate(point.sampledAt)}
                value={formatLabValue(analyteId, point)}
              />
            ))
        : null}
    </Stack>
  );
}

/** What keeps the last value from being compared with the one before. */
function Cautions({ trend }: { trend: LabTrend }) {
  const { labs } = he;
  const last = trend.points.at(-1);
  const changes = last?.changeFlags ?? [];
  const cautions = [
    { holds: trend.note === 'mixed-units', label: labs.unitChanged, tone: 'warning' },
    { holds: changes.includes('lab'), label: labs.labChanged, tone: 'warning' },
    { holds: changes.includes('method'), label: labs.methodChanged, tone: 'warning' },
    { holds: Boolean(last?.sign), label: labs.signNote, tone: 'warning' },
    { holds: last?.comparable === false, label: labs.notComparable, tone: 'danger' },
  ] as const;
  const shown = cautions.filter(({ holds }) => holds);
  if (shown.length === 0) return null;
  return (
    <Row wrap gap={space.xs}>
      {shown.map(({ label, tone }) => (
        <Badge key={label} label={label} tone={tone} />
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({ details: { paddingBottom: space.lg } });
