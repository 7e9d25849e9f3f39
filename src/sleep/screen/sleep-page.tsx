import { useState } from 'react';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Banner, Later, Stack, StateView, space, Txt } from '@/ui';
import { AlarmsSection } from '../alarm/screen/alarms-section';
import type { HistoryPeriod } from '../history/history-summary';
import { SleepHistorySection } from '../history/sleep-history-section';
import { ShownNightSection } from '../report/shown-night-section';
import { AnalysisNotice } from '../sound/screen/analysis-notice';
import { SoundsSection } from '../sound/screen/sounds-section';
import { RingingCard } from '../tonight/screen/ringing-card';
import { TonightSection } from '../tonight/screen/tonight-section';
import { OtherNight } from './other-night';
import { useNights } from './use-nights';
import { useOneSound } from './use-one-sound';
import { useReadiness } from './use-readiness';
import { useToldNight } from './use-told-night';

/** The night that comes, the one that was, and all that belongs to them. */
export function SleepPage() {
  const { tonight } = useApp();
  const { sleep, common, states } = he;
  const nights = useNights();
  const readiness = useReadiness();
  const sound = useOneSound();
  const [period, setPeriod] = useState<HistoryPeriod>(7);

  const { shown, month } = nights;
  const hasFailed = nights.hasFailed || tonight.problem === 'not-read';
  const isReady = readiness !== null && (Boolean(tonight.night) || shown !== null || hasFailed);
  // What somebody began to enter stays when the night of the morning is read.
  const [isOpen, setOpen] = useState(isReady);
  if (isReady && !isOpen) setOpen(true);
  useToldNight(shown?.night ?? null);

  const reload = () => {
    nights.reload();
    void tonight.refresh();
  };

  return (
    <>
      <RingingCard />
      {isReady || tonight.ringing ? null : (
        <StateView state="loading" title={states.loadingTitle} />
      )}
      {isOpen ? (
        // Whoever is woken sees what rings and nothing else.
        <Stack gap={space.xxl} style={{ display: isReady && !tonight.ringing ? 'flex' : 'none' }}>
          <AnalysisNotice />
          {hasFailed ? (
            <Banner
              tone="warning"
              title={sleep.loadFailed}
              body={sleep.loadFailedBody}
              actionLabel={common.retry}
              onAction={reload}
            />
          ) : null}
          {tonight.saved?.other ? (
            <OtherNight key={tonight.saved.startedAt} became={tonight.saved.other} />
          ) : null}
          {readiness ? <TonightSection readiness={readiness} /> : null}
          {shown ? (
            <ShownNightSection
              shown={shown}
              known={new Set([...shown.days, ...(month?.audioDates ?? [])])}
              date={nights.date}
              onChoose={nights.choose}
            />
          ) : null}
          <Later>
            {tonight.missingMinutes > 0 ? (
              <Txt variant="caption" tone="muted">
                {fill(sleep.missingMinutes, { minutes: formatNumber(tonight.missingMinutes) })}
              </Txt>
            ) : null}
            <AlarmsSection sound={sound} />
            {shown ? <SoundsSection key={shown.date} shown={shown} sound={sound} /> : null}
            <SleepHistorySection month={month} period={period} onPeriod={setPeriod} />
            <Txt variant="caption" tone="muted">
              {sleep.privacyNote}
            </Txt>
          </Later>
        </Stack>
      ) : null}
    </>
  );
}
