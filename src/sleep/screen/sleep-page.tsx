import { useEffect, useState } from 'react';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { Banner, Deferred, Stack, StateView, space, Txt } from '@/ui';
import { AlarmsSection } from '../alarm/screen/alarms-section';
import type { HistoryPeriod } from '../history/history-summary';
import { SleepHistorySection } from '../history/sleep-history-section';
import { ShownNightSection } from '../report/shown-night-section';
import { AnalysisNotice } from '../sound/screen/analysis-notice';
import { SoundsSection } from '../sound/screen/sounds-section';
import { RingingCard } from '../tonight/screen/ringing-card';
import { TonightSection } from '../tonight/screen/tonight-section';
import { OtherNightNotice } from './other-night-notice';
import { useNights } from './use-nights';
import { useReadiness } from './use-readiness';
import { useSoundPlayer } from './use-sound-player';

/** The sections of the sleep screen: tonight, the report of a night, alarms, sounds and history. */
export function SleepPage() {
  const { tonight } = useApp();
  const { sleep, common, states } = he;
  const nights = useNights();
  const readiness = useReadiness();
  const sound = useSoundPlayer();
  const [period, setPeriod] = useState<HistoryPeriod>(7);

  const { shown, month } = nights;
  const hasFailed = nights.hasFailed || tonight.problem === 'not-read';
  // A forgotten night that is being stored is not shown as one that is still measured.
  const isStoring = tonight.isStale && tonight.working === 'finish';
  const isKnown = Boolean(tonight.night) || shown !== null || hasFailed;
  const isReady = readiness !== null && isKnown && !isStoring;
  // The sections stay mounted when another night is read, so that unsaved input is not lost.
  const [isOpen, setOpen] = useState(isReady);
  if (isReady && !isOpen) setOpen(true);
  // The pressed button is gone by then, which leaves a screen reader silent.
  const { saved } = tonight;
  const [savedBefore] = useState(saved);
  useEffect(() => {
    if (saved !== savedBefore) system.announce(he.sleep.nightSavedTitle);
  }, [saved, savedBefore]);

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
        // While an alarm rings, only its card is visible.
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
            <OtherNightNotice key={tonight.saved.startedAt} became={tonight.saved.other} />
          ) : null}
          {readiness ? <TonightSection readiness={readiness} /> : null}
          {shown ? (
            <ShownNightSection
              shown={shown}
              daysWithData={new Set([...shown.days, ...(month?.audioDates ?? [])])}
              date={nights.date}
              onChoose={nights.choose}
            />
          ) : null}
          <Deferred>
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
          </Deferred>
        </Stack>
      ) : null}
    </>
  );
}
