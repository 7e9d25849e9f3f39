import { useEffect, useEffectEvent } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import type { OneSound } from '@/sleep/screen/use-one-sound';
import { ALARM_TEST_DELAY_SECONDS } from '../alarm-notification';
import { scheduleSleepAlarmTest } from '../alarm-occurrence';
import { isAlarmOwner } from '../alarm-owner';
import { testSavedSleepAlarm } from '../alarm-test';
import type { PlanAlarms } from './use-alarm-delivery';
import type { AlarmList } from './use-alarm-list';

/** Lets somebody hear a saved alarm as it will ring, behind a locked screen too. */
export function useAlarmTest({ alarms, focusCount }: AlarmList, sound: OneSound, plan: PlanAlarms) {
  const { ownerId } = useApp().session;
  const latest = useLatest(alarms ?? []);
  const { run, running, result, forget } = useAction(async (alarmId: string) => {
    const status = await testSavedSleepAlarm({
      alarmId,
      ownerId,
      stillCurrent: () => isAlarmOwner(ownerId),
      savedAlarms: latest,
      stopPreview: sound.stop,
      schedule: scheduleSleepAlarmTest,
    });
    // What keeps this one silent may keep the others silent too.
    void plan(latest());
    return { alarmId, status, focusCount };
  });

  // "In ten seconds" is true for ten seconds.
  const end = useEffectEvent(forget);
  useEffect(() => {
    if (result?.status !== 'scheduled') return;
    const timer = setTimeout(end, ALARM_TEST_DELAY_SECONDS * 1000);
    return () => clearTimeout(timer);
  }, [result]);

  return {
    run,
    isRunning: running !== null,
    /** What keeps the phone silent may have been mended since somebody looked away. */
    result: result?.focusCount === focusCount ? result : null,
  };
}
