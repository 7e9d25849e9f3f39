import { useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { livedNights, type NightKind } from '@/testing/lived-nights';
import { Chip, Row } from '@/ui';
import { Section } from '@/ui/gallery/section';
import { HistoryView } from '../history/history-view';
import { type DeferredSleepHistory, loadDeferredSleepHistory } from '../history/sleep-history';
import { ReportShown } from './report-shown';

const OWNER = { ownerId: 'dana', today: '2026-03-03', timeZone: DEFAULT_TIMEZONE };
const CYCLES = [null, 0, 1, 2];

/** What is drawn of a night, for each kind of night that somebody may have, and of their month. */
export function NightsShown() {
  const [nights] = useState(() => livedNights(OWNER));
  const [kind, choose] = useState<NightKind>('full');
  const [cycle, chooseCycle] = useState<number | null>(null);
  const [history, setHistory] = useState<DeferredSleepHistory | null>(null);
  useEffect(() => {
    void loadDeferredSleepHistory({
      ...OWNER,
      nights: nights.flatMap(({ night }) => night ?? []),
      sounds: nights.flatMap(({ sounds }) => sounds),
      audioDates: nights.filter(({ sounds }) => sounds.length > 0).map(({ date }) => date),
      period: 30,
    }).then(setHistory);
  }, [nights]);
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
      {history ? <HistoryView history={history} period={30} strings={he.sleep} /> : null}
    </Section>
  );
}
