import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { scheduleSleepAlarmTest } from '../alarm-occurrence';
import { isAlarmOwner } from '../alarm-owner';
import { testSavedSleepAlarm } from '../alarm-test';
import type { PlanAlarms } from './use-alarm-delivery';
import type { AlarmList } from './use-alarm-list';

/** Rings a saved alarm in ten seconds, to hear it behind the locked screen too. */
export function useAlarmTest(
  { alarms, focusCount }: AlarmList,
  sound: SoundPlayer,
  plan: PlanAlarms,
) {
  const { ownerId } = useApp().session;
  const latest = useLatest(alarms ?? []);
  const { run, running, result } = useAction(async (alarmId: string) => {
    const status = await testSavedSleepAlarm({
      alarmId,
      ownerId,
      stillCurrent: () => isAlarmOwner(ownerId),
      savedAlarms: latest,
      stopPreview: sound.stop,
      schedule: scheduleSleepAlarmTest,
    });
    // The setting that silences this alarm may silence the others too: their status is read again.
    void plan(latest());
    return { alarmId, status, focusCount };
  });

  return {
    run,
    isRunning: running !== null,
    /** Null after the screen was left: the phone's settings may have been changed since. */
    result: result?.focusCount === focusCount ? result : null,
  };
}
