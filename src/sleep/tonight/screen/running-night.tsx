import { useEffect, useEffectEvent } from 'react';
import { fill } from '@/i18n/fill';
import { formatTimeOfDay, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { ConfirmButton } from '@/sleep/screen/confirm-button';
import { Button, Stack, space, Txt, useTheme } from '@/ui';
import type { RunningNight } from '../tonight';
import { tonightsWindow } from '../tonights-window';
import { NightCard, NightHead } from './night-card';
import { RecordingState } from './recording-state';
import { Remark } from './remark';
import { NightTroubles } from './troubles';

type RunningNightProps = { night: RunningNight; mayRecord: boolean };

/** That all is well, and what to press in the morning. */
export function RunningNightView({ night, mayRecord }: RunningNightProps) {
  const { tonight } = useApp();
  const { sleep } = he;
  const { working, snoozed } = tonight;
  const { leading } = useTheme();
  const isRecorded = tonight.recording === 'runs';
  const window = tonightsWindow(night);
  const alarm = window && `${sleep.alarmAt} ${ltr(formatTimeOfDay(window.latestT))}`;
  // Whoever only hears the screen wants to know first that it has begun.
  const tellBegun = useEffectEvent(() =>
    system.announce(alarm ? `${sleep.tracking}, ${alarm}` : sleep.tracking),
  );
  useEffect(() => tellBegun(), []);
  return (
    <NightCard>
      <NightHead title={sleep.tracking}>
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
      </NightHead>
      <Stack gap={space.sm}>
        <Button size="lg" label={sleep.iAmUp} loading={working !== null} onPress={tonight.finish} />
        <ConfirmButton
          label={sleep.cancelNight}
          question={sleep.cancelNightConfirm}
          keepLabel={sleep.cancelNightKeep}
          disabled={working !== null}
          onConfirm={tonight.cancel}
        />
        {/* It keeps its place, so that a press moves nothing. */}
        <Txt
          variant="caption"
          tone="muted"
          aria-live="polite"
          style={{ minHeight: leading('caption') }}
        >
          {working ? sleep.nightOperationProgress : isRecorded && sleep.recordingNow}
        </Txt>
      </Stack>
      <NightTroubles />
      {tonight.isMeasured === false ? (
        <Remark
          text={sleep.samplingPaused}
          actionLabel={sleep.resumeSampling}
          isBusy={working === 'measure'}
          onAction={tonight.resumeMeasuring}
        />
      ) : null}
      {isRecorded ? null : <RecordingState mayRecord={mayRecord} />}
    </NightCard>
  );
}
