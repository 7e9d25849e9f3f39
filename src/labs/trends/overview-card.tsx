import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { counted } from '@/i18n/counted';
import { formatDate, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import type { LabPoint, LabTrend } from '@/store/lab-trends';
import {
  acknowledgePress,
  Badge,
  Card,
  Divider,
  Pressable,
  pressed,
  Row,
  Sparkline,
  Stack,
  space,
  Txt,
  useTextGrowth,
  useTheme,
} from '@/ui';
import { formatLabNumber } from '../format-value';
import { TrendDetails } from './trend-details';
import { leastSpanOf, trendPoints } from './trend-points';

const LONG_UNIT = 8;
/** From here on the words need the room of the small curve. */
const LARGE = 1.2;

/** Every value with its last result; one that was measured again also opens its chart. */
export function OverviewCard({ trends }: { trends: readonly LabTrend[] }) {
  const { common, labs } = he;
  const points = trends.reduce((sum, trend) => sum + trend.points.length, 0);
  return (
    <Card>
      <Stack gap={space.sm}>
        <View>
          <Row wrap justify="space-between">
            <Txt variant="h3" weight="bold">
              {labs.trackOverTime}
            </Txt>
            <Badge label={common.privateToYou} />
          </Row>
          <Txt variant="caption" tone="muted">
            {`${counted(trends.length, 'markers')} · ${counted(points, 'labPoints')}`}
          </Txt>
        </View>
        <View>
          {trends.map((trend) => (
            <Fragment key={trend.analyteId}>
              <OverviewRow trend={trend} />
              {trend === trends.at(-1) ? null : <Divider />}
            </Fragment>
          ))}
        </View>
      </Stack>
    </Card>
  );
}

function OverviewRow({ trend }: { trend: LabTrend }) {
  const [isOpen, setOpen] = useState(false);
  const last = trend.points.at(-1);
  if (!last) return null;
  if (trend.points.length === 1) return <LastValue trend={trend} last={last} />;
  return (
    <View>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPressIn={acknowledgePress}
        onPress={() => setOpen(!isOpen)}
        style={(state) => state.pressed && pressed}
      >
        <LastValue trend={trend} last={last} isOpen={isOpen} />
      </Pressable>
      {isOpen ? <TrendDetails trend={trend} /> : null}
    </View>
  );
}

type LastValueProps = {
  trend: LabTrend;
  last: LabPoint;
  /** Undefined where there is no more to open. */
  isOpen?: boolean;
};

function LastValue({ trend, last, isOpen }: LastValueProps) {
  const { colors } = useTheme();
  const growth = useTextGrowth(1.5);
  const { analyteId } = trend;
  return (
    <Row gap={space.sm} style={styles.row}>
      {/* The name has words that are longer than any value. */}
      <Stack gap={0} style={[styles.name, { flex: 1.5 * growth }]}>
        <Txt weight="medium">{ANALYTES[analyteId].nameHe}</Txt>
        <Txt variant="caption" tone="muted">
          {formatDate(last.sampledAt)}
        </Txt>
      </Stack>
      {isOpen === false && growth < LARGE ? (
        <Sparkline
          points={trendPoints(trend)}
          color={colors.domainLabs}
          leastSpan={leastSpanOf(last.value)}
        />
      ) : null}
      <Stack gap={0} style={styles.value}>
        <Txt weight="bold">{ltr(formatLabNumber(analyteId, last))}</Txt>
        {/* Large text breaks a long unit after a slash, not inside a word. */}
        <Txt variant={last.unit.length > LONG_UNIT ? 'tiny' : 'caption'} tone="muted">
          {last.unit.replaceAll('/', '/\u200b')}
        </Txt>
      </Stack>
      {isOpen === undefined ? null : (
        <Txt aria-hidden tone="muted">
          {isOpen ? '\u2212' : '+'}
        </Txt>
      )}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: space.sm },
  name: { minWidth: 0 },
  value: { flex: 1, minWidth: 0 },
});
