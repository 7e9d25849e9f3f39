import { useEffect, useEffectEvent } from 'react';
import { fill } from '@/i18n/fill';
import { formatTimeOfDay, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { ConfirmButton } from '@/sleep/screen/confirm-button';
import { Button, Stack, space, Txt, useTheme } from '@/ui';
import type { RunningNight } from '../tonight';
import { tonightWindow } from '../tonight-window';
import { InlineNotice } from './inline-notice';
import { NightCard, NightCardHeader } from './night-card';
import { NightProblems } from './night-problems';
import { RecordingState } from './recording-state';

type RunningNightProps = { night: RunningNight; mayRecord: boolean };

/** The active night, with buttons to finish and to cancel it. */
export function RunningNightView({ night, mayRecord }: RunningNightProps) {
  const { tonight } = useApp();
  const { sleep } = he;
  const { working, snoozed } = tonight;
  const { leading } = useTheme();
  const isRecorded = tonight.recording === 'runs';
  const window = tonightWindow(night);
  const alarm = window && `${sleep.alarmAt} ${ltr(formatTimeOfDay(window.latestT))}`;
  // Tells a screen reader that the night has started.
  const announceStart = useEffectEvent(() =>
    system.announce(alarm ? `${sleep.tracking}, ${alarm}` : sleep.tracking),
  );
  useEffect(() => announceStart(), []);
  return (
    <NightCard>
      <NightCardHeader title={sleep.tracking}>
        <Txt tone="muted">
          {fill(sleep.trackingSince, { time: ltr(formatTimeOfDay(night.startedAt)) })}
        </Txt>
        {alarm ? (
          <Txt variant="caption" tone="muted">
            {alarm}
          </Txt>
        ) : null}
        {snoozed ? (
          <Txt>{fill(sleep.alarmSnoozedUntil, { time: ltr(formatTimeOfDay(snoozed.until)) })}</Txt>
        ) : null}
      </NightCardHeader>
      <Stack gap={space.sm}>
        <Button size="lg" label={sleep.iAmUp} loading={working !== null} onPress={tonight.finish} />
        <ConfirmButton
          label={sleep.cancelNight}
          question={sleep.cancelNightConfirm}
          keepLabel={sleep.cancelNightKeep}
          disabled={working !== null}
          onConfirm={tonight.cancel}
        />
        {/* Keeps its height while empty, so that nothing below moves. */}
        <Txt
          variant="caption"
          tone="muted"
          aria-live="polite"
          style={{ minHeight: leading('caption') }}
        >
          {working ? sleep.nightOperationProgress : isRecorded && sleep.recordingNow}
        </Txt>
      </Stack>
      {tonight.isMeasured === false ? (
        <InlineNotice
          text={sleep.samplingPaused}
          actionLabel={sleep.resumeSampling}
          isBusy={working === 'measure'}
          onAction={tonight.resumeMeasuring}
        />
      ) : null}
      <NightProblems />
      {isRecorded ? null : <RecordingState mayRecord={mayRecord} />}
    </NightCard>
  );
}
