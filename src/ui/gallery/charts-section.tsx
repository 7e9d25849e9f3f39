/*
 * Shows the chart components with fixed sample data that reaches their edge cases: missing and
 * zero values, a ratio above 1, a break in a line and a frame without data. Three arrays feed the
 * bar and line charts, while the rings, bars and tiles get their values inline. The theme supplies
 * the colours that differ from the components' own.
 */
import { AdaptiveGrid } from '../adaptive-grid';
import { Card } from '../card';
import {
  BarChart,
  ChartFrame,
  DotScale,
  LineChart,
  ProgressBar,
  ProgressRing,
  StatTile,
} from '../charts';
import { StepsIcon } from '../icons';
import { Row, Stack } from '../layout';
import { useTheme } from '../theme';
import { Section } from './section';

/**
 * Contains both null, for a day without a value, and 0, which is a value, so the two can be told
 * apart on the page. The charts' summaries are fixed strings and do not follow changes made here.
 */
const WEEK = [
  { key: '1', label: 'א׳', value: 9400 },
  { key: '2', label: 'ב׳', value: 6100 },
  { key: '3', label: 'ג׳', value: null },
  { key: '4', label: 'ד׳', value: 7300 },
  { key: '5', label: 'ה׳', value: 0 },
  { key: '6', label: 'ו׳', value: 8050 },
  { key: '7', label: 'ש׳', value: 8432, emphasis: true },
];

/**
 * Computed without randomness, so the chart looks the same on each load. `day` starts at 0: days
 * 4, 13 and 22 are null, and the others stay between 4000 and 10999. Day 3, for example, gives
 * 8133 % 7000 = 1133, so 5133.
 */
const MONTH = Array.from({ length: 30 }, (_, day) => ({
  key: String(day),
  label: String(day + 1),
  value: day % 9 === 4 ? null : 4000 + ((day * 2711) % 7000),
  emphasis: day === 29,
}));

/**
 * `t` counts days from the first label: 14 is 15.02 and 30 is 03.03 after a February of 28 days.
 * The uneven steps show whether points are spaced by time, and two points have no label. The fall
 * from 71.4 to 69.8 is the 1.6 in the chart's summary.
 */
const WEIGHTS = [
  { key: '1', t: 0, value: 71.4, label: '01.02' },
  { key: '2', t: 7, value: 70.9 },
  { key: '3', t: 14, value: 71.1, label: '15.02' },
  { key: '4', t: 24, value: 70.2, breakBefore: true },
  { key: '5', t: 30, value: 69.8, label: '03.03' },
];

/**
 * The ratios cover a part (0.72), more than the whole (1.2), a sliver (0.04) and null for no data.
 * Tiles take numbers as well as ready-made strings, such as 7416.4 and "1.6". The month's chart
 * sets its direction to left-to-right, unlike the week's.
 */
export function ChartsSection() {
  const { colors } = useTheme();
  return (
    <Section title="תרשימים">
      <Card>
        <Row wrap gap={16} justify="space-between">
          <ProgressRing ratio={0.72} label="72%" sublabel="מהיעד" accessibilityLabel="צעדים" />
          <ProgressRing ratio={1.2} label="הושג" color={colors.success} accessibilityLabel="מים" />
          <ProgressRing ratio={null} sublabel="אין נתונים" accessibilityLabel="שינה" />
        </Row>
      </Card>
      <Card>
        <Stack>
          <ProgressBar ratio={0.4} accessibilityLabel="שלבים באימון" />
          <ProgressBar ratio={0.04} color={colors.domainWater} accessibilityLabel="מים" />
          <ProgressBar ratio={null} accessibilityLabel="חלבון" />
          <DotScale filled={3} total={5} accessibilityLabel="מאמץ 3 מתוך 5" />
        </Stack>
      </Card>
      <AdaptiveGrid minItemWidth={150}>
        <StatTile label="צעדים היום" value={8432} icon={<StepsIcon />} />
        <StatTile label="מים" value="1.6" unit="ליטר" tone={colors.domainWater} pending />
        <StatTile label="משקל" value={null} unit="ק״ג" />
        <StatTile label="ממוצע שבועי" value={7416.4} unit="צעדים" onPress={() => undefined} />
      </AdaptiveGrid>
      <Card>
        <ChartFrame
          title="צעדים"
          unit="צעדים ביום"
          period="7 הימים האחרונים"
          accessibleSummary="ממוצע 7,416 צעדים ביום"
          hasData
        >
          <BarChart data={WEEK} referenceValue={8000} referenceLabel="יעד 8,000" />
        </ChartFrame>
      </Card>
      <Card>
        <ChartFrame
          title="החודש"
          unit="צעדים ביום"
          period="30 הימים האחרונים"
          accessibleSummary="ממוצע 7,100 צעדים ביום"
          hasData
        >
          <BarChart data={MONTH} direction="ltr" />
        </ChartFrame>
      </Card>
      <Card>
        <ChartFrame
          title="משקל"
          unit="ק״ג"
          period="פברואר"
          accessibleSummary="ירידה של 1.6 ק״ג"
          hasData
        >
          <LineChart points={WEIGHTS} referenceBand={{ low: 69, high: 70.5 }} />
        </ChartFrame>
      </Card>
      <Card>
        <ChartFrame
          title="דופק"
          unit="פעימות בדקה"
          period="היום"
          accessibleSummary="אין נתונים"
          hasData={false}
        >
          {null}
        </ChartFrame>
      </Card>
    </Section>
  );
}
