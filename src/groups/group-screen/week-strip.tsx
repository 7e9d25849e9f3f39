import { StyleSheet, View } from 'react-native';
import { formatNumber, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { DayScore } from '@/store/scoring';
import { MoonIcon, Row, radius, Stack, StepsIcon, space, Txt, useTheme } from '@/ui';

/** Keeps a score of 0 visible. */
const LOWEST = 0.06;
const HEIGHT = 96;

type WeekStripProps = { days: readonly DayScore[]; loading: boolean };

/** Bar chart of the week: the score of each day, or why there is none. */
export function WeekStrip({ days, loading }: WeekStripProps) {
  const { common } = he;
  if (loading) return <View style={styles.placeholder} />;
  if (days.length === 0) return <Txt tone="muted">{common.noData}</Txt>;
  return (
    <Row gap={space.xs} align="flex-end">
      {days.map((day) => (
        <Day key={day.date} day={day} />
      ))}
    </Row>
  );
}

function Day({ day }: { day: DayScore }) {
  const { groups, score: texts } = he;
  const { date, state } = day;
  const score = state === 'scored' ? day.score : null;
  const states = {
    scored: groups.pendingDay,
    pending: groups.pendingDay,
    rest: groups.restDay,
    'no-plan': groups.noPlanDay,
  };
  const description =
    score === null ? states[state] : `${texts.dailyScore} ${formatNumber(score, 1)}`;
  return (
    <Stack gap={space.xs} style={styles.day}>
      <View accessible role="figure" aria-label={`${weekdayShort(date)}: ${description}`}>
        {score === null ? (
          <NoScore state={state} />
        ) : (
          <Bar score={score} isPersistent={day.persistenceDay} />
        )}
      </View>
      <Txt variant="caption" tone="muted" align="center">
        {weekdayShort(date)}
      </Txt>
      <Txt variant="caption" weight={score === null ? 'regular' : 'bold'} align="center">
        {score === null ? '—' : formatNumber(score)}
      </Txt>
    </Stack>
  );
}

function Bar({ score, isPersistent }: { score: number; isPersistent: boolean }) {
  const { colors } = useTheme();
  const filled = Math.max(LOWEST, Math.min(1, score / 100));
  return (
    <View style={[styles.tile, { backgroundColor: colors.surfaceAlt }]}>
      <View
        style={{
          height: filled * HEIGHT,
          backgroundColor: isPersistent ? colors.action : colors.domainSteps,
        }}
      />
    </View>
  );
}

function NoScore({ state }: Pick<DayScore, 'state'>) {
  const { colors, outline } = useTheme();
  const marks = {
    rest: <MoonIcon size={18} color={colors.textFaint} />,
    'no-plan': <Txt tone="faint">·</Txt>,
    pending: <StepsIcon size={18} color={colors.textFaint} />,
    scored: <StepsIcon size={18} color={colors.textFaint} />,
  };
  return <View style={[styles.tile, styles.empty, { borderColor: outline }]}>{marks[state]}</View>;
}

const styles = StyleSheet.create({
  // As high as the chart, so that nothing moves once it has loaded.
  placeholder: { height: HEIGHT + 44 },
  day: { flex: 1, minWidth: 0 },
  tile: { height: HEIGHT, borderRadius: radius.sm, overflow: 'hidden', justifyContent: 'flex-end' },
  empty: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
  },
});
