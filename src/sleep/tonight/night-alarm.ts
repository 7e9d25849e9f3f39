import { dequal } from 'dequal';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { SNOOZE_SECONDS } from '@/platform/night-module/alarm-ids';
import { changeNightAlarm } from '../active-night/active-night';
import type { SleepAlarmAction } from '../alarm/alarm-actions';
import { beginsAnew, nextAlarmForNight, replacesRing } from '../alarm/next-alarm';
import { DEFAULT_SLEEP_ALARM, latestSleepAlarms, type SleepAlarm } from '../alarm/sleep-alarms';
import { createAlarmRinger } from './alarm-ringer';
import type { NightDeps, NightState } from './night-state';
import { ringWhenDue } from './ring-when-due';
import type { RunningNight, Tonight } from './tonight';
import { tonightWindow } from './tonight-window';

/** Chooses the alarm of a night, and handles its snooze and dismiss buttons. */
export function createNightAlarm({ store, ownerId }: NightDeps, { current, update }: NightState) {
  const ringer = createAlarmRinger(store);
  const inTurn = oneAtATime();

  /** `ringing` stays set until the night is finished, so that the pressed button does not vanish. */
  function dismiss(night: RunningNight) {
    void ringer.dismiss(night).catch(logFailure('turning off the alarm'));
    update({ snoozed: null });
  }

  async function snooze({ isPlanned }: { isPlanned: boolean }) {
    const { night, ringing, working } = current();
    // While the night is stored, `ringing` is still set for an alarm that was turned off.
    if (!night || working === 'finish' || (!ringing && !isPlanned)) return;
    const until = Date.now() + SNOOZE_SECONDS * 1000;
    update({ ringing: null, snoozed: { until, note: ringing ?? 'windowEnd' } });
    await (isPlanned ? ringer.silence(night) : ringer.snooze(night));
  }

  /** The alarm for a night that starts at `time`, in ms. The default is off. */
  async function choose(time: number): Promise<SleepAlarm> {
    return nextAlarmForNight(await latestSleepAlarms(store, ownerId), time) ?? DEFAULT_SLEEP_ALARM;
  }

  async function followSaved() {
    const { night, ringing, snoozed } = current();
    if (!night || ringing) return;
    const now = Date.now();
    const alarms = await latestSleepAlarms(store, ownerId);
    const own = alarms.find(({ id }) => id === night.alarm.id);
    // During a snooze, only a new time of the alarm that rang counts.
    if (snoozed && !(own && beginsAnew(night.alarm, own) && replacesRing(own, now))) return;
    const alarm = nextAlarmForNight(alarms, now) ?? DEFAULT_SLEEP_ALARM;
    const isOver = now >= (tonightWindow(night)?.latestT ?? Number.POSITIVE_INFINITY);
    if (dequal(alarm, night.alarm) || (isOver && !alarm.enabled)) return;
    // With other days or another sound it is still the same alarm, which may have been answered.
    const isSame = alarm.id === night.alarm.id && !beginsAnew(night.alarm, alarm);
    const alarmChosenAt = isSame ? night.alarmChosenAt : now;
    if (!(await changeNightAlarm(store, night, { alarm, alarmChosenAt }))) return;
    // The night may have ended meanwhile.
    if (current().night?.startedAt !== night.startedAt) return;
    update({ night: { ...night, alarm, alarmChosenAt }, snoozed: null });
  }

  return {
    dispose: ringer.dispose,
    dismiss,
    snooze: () => snooze({ isPlanned: false }),

    /** Returns a function that stops the checks. */
    ringWhenDue: (night: RunningNight, state: Pick<Tonight, 'ringing' | 'snoozed'>) =>
      ringWhenDue(store, ringer, night, state, (ringing) => update({ ringing, snoozed: null })),

    /** For a night that begins after its alarm was silenced. */
    allowRing: (night: RunningNight) =>
      ringer.allowRing(night).catch(logFailure('ending the silence of an alarm')),

    choose,

    /** Applies alarms that were edited during the night. */
    followSaved: () => inTurn(followSaved),

    /**
     * Turns off the alarm of a night that ends, if it has rung or its window was over at `endedAt`, in
     * ms. Before that it stays on, for going back to sleep without starting a new night.
     */
    dismissForMorning(night: RunningNight, endedAt?: number) {
      const { ringing, snoozed } = current();
      const latestT = tonightWindow(night)?.latestT ?? Number.POSITIVE_INFINITY;
      if (ringing || snoozed || (endedAt ?? Date.now()) >= latestT) return dismiss(night);
      // A snooze from before the application was closed is only known to the phone.
      ringer
        .answered(night)
        .then((answer) => (answer === 'snoozed' ? dismiss(night) : undefined))
        .catch(logFailure('looking for a snooze of the night'));
    },

    /** Handles a button of the alarm's notification. True if it turned the alarm off. */
    async answerFromTray(action: SleepAlarmAction): Promise<boolean> {
      const { night } = current();
      if (!night || action.ownerId !== ownerId) return false;
      if (!(await ringer.alarmIds(night)).includes(action.alarmId)) return false;
      // The notification's own handler has planned the snooze.
      if (action.kind === 'snooze') await snooze({ isPlanned: true });
      return action.kind === 'dismiss';
    },
  };
}
