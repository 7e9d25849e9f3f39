import { counted } from '@/i18n/counted';
import { formatDate, formatDateRange, formatSigned, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import { compareLastTwo, type LabTrend } from '@/store/lab-trends';
import { Badge, Card, ChartFrame, LineChart, Row, Stack, space, Txt, useTheme } from '@/ui';
import { formatLabValue, labDecimals } from '../format-value';
import { trendPoints } from './trend-points';

/** The chart of one analyte, with notes on comparability. */
export function TrendCard({ trend }: { trend: LabTrend }) {
  const { labs, uiJournal } = he;
  const { colors } = useTheme();
  const { analyteId, points, segments } = trend;
  const { nameHe } = ANALYTES[analyteId];
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) return null;
  const value = formatLabValue(analyteId, last);
  const change = compareLastTwo(trend);
  return (
    <Card>
      <Stack>
        <ChartFrame
          title={nameHe}
          unit={last.unit}
          period={formatDateRange(first.sampledAt, last.sampledAt)}
          hasData
          accessibleSummary={`${counted(points.length, 'labPoints')}. ${uiJournal.lastValue} ${value}`}
        >
          <LineChart points={trendPoints(trend)} color={colors.action} />
        </ChartFrame>
        <Row wrap justify="space-between">
          <Txt variant="bodySm" tone="muted">
            {`${labs.lastTest} ${formatDate(last.sampledAt)}`}
          </Txt>
          <Txt variant="h3" weight="black" accessibilityRole="text">
            {value}
          </Txt>
        </Row>
        <Cautions trend={trend} />
        {change ? (
          <Txt variant="caption" tone="muted">
            {`${uiJournal.changeBetween} (${formatDateRange(change.fromDate, change.toDate)}): ${ltr(`${formatSigned(change.deltaAbsolute, labDecimals(analyteId, change.deltaAbsolute, last.unit))} ${last.unit}`)}`}
          </Txt>
        ) : null}
        {segments.length > 1 ? (
          <Txt variant="caption" tone="warning">
            {uiJournal.disconnectedLine}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

/** Reasons not to compare the last value with the previous one. */
function Cautions({ trend }: { trend: LabTrend }) {
  const { labs, uiJournal } = he;
  const last = trend.points.at(-1);
  const changes = last?.changeFlags ?? [];
  const cautions = [
    { holds: trend.note === 'single-point', label: uiJournal.singlePoint, tone: 'neutral' },
    { holds: trend.note === 'mixed-units', label: labs.unitChanged, tone: 'warning' },
    { holds: changes.includes('lab'), label: labs.labChanged, tone: 'warning' },
    { holds: changes.includes('method'), label: labs.methodChanged, tone: 'warning' },
    { holds: Boolean(last?.sign), label: labs.signNote, tone: 'warning' },
    {
      holds: last?.comparable === false && trend.points.length > 1,
      label: labs.notComparable,
      tone: 'danger',
    },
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
