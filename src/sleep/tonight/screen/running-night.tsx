import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { fill } from '@/i18n/fill';
import { formatDate, formatTimeOfDay, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { SecondPress } from '@/sleep/screen/second-press';
import { dateKeyOf } from '@/store/days';
import { Button, MoonIcon, Stack, space, Txt, useTheme } from '@/ui';
import type { RunningNight } from '../tonight';
import { tonightsWindow } from '../tonights-window';
import { RecordingState } from './recording-state';
import { Remark } from './remark';
import { NightTroubles } from './troubles';

type RunningNightProps = { night: RunningNight; mayRecord: boolean };

/** What somebody sees who wakes in the dark: that all is well, and what to press in the morning. */
export function RunningNightView({ night, mayRecord }: RunningNightProps) {
  const { tonight, timeZone } = useApp();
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
    <Stack gap={space.xxl}>
      <Stack gap={space.xs} style={styles.state}>
        <MoonIcon size={28} />
        <Txt variant="h1" weight="bold" align="center">
          {sleep.tracking}
        </Txt>
        <Txt tone="muted" align="center">
          {fill(tonight.isForgotten ? sleep.trackingSinceDay : sleep.trackingSince, {
            date: ltr(formatDate(dateKeyOf(new Date(night.startedAt), timeZone))),
            time: ltr(formatTimeOfDay(night.startedAt)),
          })}
        </Txt>
        {alarm ? (
          <Txt tone="muted" align="center">
            {alarm}
          </Txt>
        ) : null}
        {snoozed ? (
          <Txt align="center">
            {fill(sleep.alarmSnoozedUntil, { time: ltr(formatTimeOfDay(snoozed.until)) })}
          </Txt>
        ) : null}
      </Stack>
      {/* The brightest button would light up the room. */}
      <Button
        size="lg"
        variant="secondary"
        label={sleep.iAmUp}
        loading={working !== null}
        onPress={tonight.finish}
      />
      {/* It keeps its place, so that a press moves nothing. */}
      <Txt
        variant="caption"
        tone="muted"
        align="center"
        aria-live="polite"
        style={{ minHeight: leading('caption') }}
      >
        {working ? sleep.nightOperationProgress : isRecorded && sleep.recordingNow}
      </Txt>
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
      {/* Far from what is pressed half asleep. */}
      <View style={styles.cancel}>
        <SecondPress
          label={sleep.cancelNight}
          question={sleep.cancelNightConfirm}
          keepLabel={sleep.cancelNightKeep}
          disabled={working !== null}
          onConfirm={tonight.cancel}
        />
      </View>
    </Stack>
  );
}

const styles = StyleSheet.create({
  state: { alignItems: 'center', paddingVertical: space.giant },
  cancel: { marginTop: space.giant },
});
