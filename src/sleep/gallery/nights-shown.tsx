import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { DEFAULT_TIMEZONE } from '@/store/days';
import type { NightKind } from '@/testing/night-plans';
import { type SampleNight, sampleNights } from '@/testing/sample-nights';
import { Chip, Row } from '@/ui';
import { Section } from '@/ui/gallery/section';
import type { HistoryPeriod } from '../history/history-summary';
import { HistoryView } from '../history/history-view';
import { type DeferredSleepHistory, loadDeferredSleepHistory } from '../history/sleep-history';
import { ReportShown } from './report-shown';

const OWNER = { ownerId: 'dana', today: '2026-03-03', timeZone: DEFAULT_TIMEZONE };
const CYCLES = [null, 0, 1, 2];

type HistoryShownProps = { nights: readonly SampleNight[]; period: HistoryPeriod };

function HistoryShown({ nights, period }: HistoryShownProps) {
  const [history, setHistory] = useState<DeferredSleepHistory | null>(null);
  useEffect(() => {
    void loadDeferredSleepHistory({
      ...OWNER,
      nights: nights.flatMap(({ night }) => night ?? []),
      sounds: nights.flatMap(({ sounds }) => sounds),
      audioDates: nights.flatMap(({ date, sounds }) => (sounds.length > 0 ? [date] : [])),
      period,
    }).then(setHistory);
  }, [nights, period]);
  return (
    <View testID={`history-${period}`}>
      {history ? <HistoryView history={history} period={period} /> : null}
    </View>
  );
}

/** The report of each kind of night, and the history of all of them. */
export function NightsShown() {
  const [nights] = useState(() => sampleNights(OWNER));
  const [kind, choose] = useState<NightKind>('full');
  const [cycle, chooseCycle] = useState<number | null>(null);
  const shown = nights.find((night) => night.kind === kind);
  return (
    <Section title="לילות">
      <Row wrap>
        {nights.map((night) => (
          <Chip
            key={night.kind}
            label={night.kind}
            selected={night.kind === kind}
            onPress={() => choose(night.kind)}
          />
        ))}
      </Row>
      <Row wrap>
        {CYCLES.map((index) => (
          <Chip
            key={index}
            label={index === null ? he.sleep.reportAllCycles : `מחזור ${index + 1}`}
            selected={index === cycle}
            onPress={() => chooseCycle(index)}
          />
        ))}
      </Row>
      {shown ? <ReportShown {...shown} cycle={cycle} /> : null}
      <HistoryShown nights={nights} period={7} />
      <HistoryShown nights={nights} period={30} />
    </Section>
  );
}
