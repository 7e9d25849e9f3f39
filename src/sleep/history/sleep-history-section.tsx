import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Chip, Row, SectionHeader, Stack, Txt } from '@/ui';
import type { HistoryPeriod } from './history-summary';
import { HistoryView } from './history-view';
import { type SleepMonthData, useSleepHistory } from './use-sleep-history';

type SleepHistorySectionProps = {
  /** Null until it has been read. */
  month: SleepMonthData | null;
  period: HistoryPeriod;
  onPeriod: (period: HistoryPeriod) => void;
};

/** The statistics of the last week or month. */
export function SleepHistorySection({ month, period, onPeriod }: SleepHistorySectionProps) {
  const { sleep } = he;
  const loaded = useSleepHistory(month, period);
  const isCurrent = loaded?.period === period;
  return (
    <Stack>
      <SectionHeader title={sleep.historyStatisticsTitle} />
      <Row wrap>
        {([7, 30] as const).map((days) => (
          <Chip
            key={days}
            label={days === 7 ? sleep.historyWeek : sleep.historyMonth}
            selected={period === days}
            onPress={() => onPeriod(days)}
          />
        ))}
      </Row>
      <View>
        {month && !isCurrent ? (
          <Txt variant="caption" tone="muted" style={loaded && styles.over}>
            {sleep.historyPreparing}
          </Txt>
        ) : null}
        {loaded ? (
          // The previous figures are hidden and not removed, so that the page keeps its height.
          <View aria-hidden={!isCurrent} style={isCurrent ? undefined : styles.unseen}>
            <HistoryView {...loaded} />
          </View>
        ) : null}
      </View>
    </Stack>
  );
}

const styles = StyleSheet.create({ over: { position: 'absolute' }, unseen: { opacity: 0 } });
