import { type ComponentRef, useRef, useState } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Banner, Later, StateView, space, Txt, useScrollTo } from '@/ui';
import { AlarmsSection } from '../alarm/screen/alarms-section';
import type { HistoryPeriod } from '../history/history-summary';
import { SleepHistorySection } from '../history/sleep-history-section';
import { ShownNightSection } from '../report/shown-night-section';
import { RingingCard } from '../tonight/screen/ringing-card';
import { TonightSection } from '../tonight/screen/tonight-section';
import { OtherNight } from './other-night';
import { useNights } from './use-nights';
import { useOneSound } from './use-one-sound';
import { useReadiness } from './use-readiness';
import { useToldNight } from './use-told-night';

/** In the evening the night that comes stands first, and in the morning the one that was. */
export function SleepPage() {
  const { tonight } = useApp();
  const { sleep, common, states } = he;
  const nights = useNights();
  const readiness = useReadiness();
  const sound = useOneSound();
  const [period, setPeriod] = useState<HistoryPeriod>(7);
  const [skipped, skipReport] = useState<typeof tonight.saved | undefined>();

  const { shown, month } = nights;
  const hasFailed = nights.hasFailed || tonight.trouble === 'not-read';
  const isReady = readiness !== null && (Boolean(tonight.night) || shown !== null || hasFailed);
  // What somebody began to enter stays when the night of the morning is read.
  const [isOpen, setOpen] = useState(isReady);
  if (isReady && !isOpen) setOpen(true);
  const isMorning = shown?.isMorning === true && !tonight.night && skipped !== tonight.saved;
  useToldNight(shown?.night ?? null);

  // A deleted night leaves a shorter page, on which something else comes first.
  const page = useRef<ComponentRef<typeof View>>(null);
  const showTop = useScrollTo(page);
  const reload = () => {
    nights.reload();
    void tonight.refresh();
  };

  const lastNight = shown ? (
    <ShownNightSection
      shown={shown}
      known={new Set([...shown.days, ...(month?.audioDates ?? [])])}
      date={nights.date}
      onChoose={nights.choose}
      sound={sound}
      onDeleted={showTop}
      onBackToSleep={isMorning ? () => skipReport(tonight.saved) : undefined}
    />
  ) : null;
  const comingNight = readiness ? <TonightSection readiness={readiness} /> : null;
  return (
    <>
      <RingingCard />
      {isReady || tonight.ringing ? null : (
        <StateView state="loading" title={states.loadingTitle} />
      )}
      {isOpen ? (
        // Whoever is woken sees what rings and nothing else.
        <View
          ref={page}
          style={{ gap: space.xxl, display: isReady && !tonight.ringing ? 'flex' : 'none' }}
        >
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
          {isMorning ? lastNight : comingNight}
          <Later>
            {isMorning ? comingNight : null}
            <AlarmsSection sound={sound} />
            {isMorning ? null : lastNight}
            <SleepHistorySection month={month} period={period} onPeriod={setPeriod} />
            <Txt variant="caption" tone="muted">
              {sleep.privacyNote}
            </Txt>
          </Later>
        </View>
      ) : null}
    </>
  );
}
