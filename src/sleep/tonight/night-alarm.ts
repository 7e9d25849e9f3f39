import { dequal } from 'dequal';
import { oneAtATime } from '@/platform/in-turn';
import { SNOOZE_SECONDS } from '@/platform/night-module/alarm-notifications';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { SleepAlarmAction } from '../alarm/alarm-actions';
import { nextAlarmForNight } from '../alarm/next-alarm';
import { DEFAULT_SLEEP_ALARM, getSleepAlarms, type SleepAlarm } from '../alarm/sleep-alarms';
import { createAlarmRinger } from './alarm-ringer';
import type { NightDeps, NightState } from './night-state';
import { changeNightAlarm } from './record/active-night';
import type { RunningNight, Tonight } from './tonight';
import { tonightWindow } from './tonight-window';

/** Which alarm ends a night, and what becomes of it when somebody answers. */
export function createNightAlarm({ store, ownerId }: NightDeps, { current, update }: NightState) {
  const ringer = createAlarmRinger(store);
  const inTurn = oneAtATime();

  /** Silent at once. What somebody pressed stays in sight until the night is over. */
  function dismiss(night: RunningNight) {
    void ringer.dismiss(night).catch(() => undefined);
    update({ snoozed: null });
  }

  async function snooze({ isPlanned }: { isPlanned: boolean }) {
    const { night, ringing } = current();
    if (!night || (!ringing && !isPlanned)) return;
    const until = Date.now() + SNOOZE_SECONDS * 1000;
    update({ ringing: null, snoozed: { until, note: ringing ?? 'windowEnd' } });
    await (isPlanned ? ringer.silence(night) : ringer.snooze(night));
  }

  /** The alarm that ends a night in which somebody sleeps at that time. */
  async function choose(time: number): Promise<SleepAlarm> {
    // In the owner's turn, so that an alarm which was saved just now is among them.
    const alarms = await withWorkoutOwnerLock(store, ownerId, (store) =>
      getSleepAlarms(store, ownerId),
    );
    return nextAlarmForNight(alarms, time) ?? DEFAULT_SLEEP_ALARM;
  }

  async function followSaved() {
    const { night, ringing, snoozed } = current();
    if (!night || ringing || snoozed) return;
    const alarmChosenAt = Date.now();
    const alarm = await choose(alarmChosenAt);
    const isOver = alarmChosenAt >= (tonightWindow(night)?.latestT ?? Number.POSITIVE_INFINITY);
    if (dequal(alarm, night.alarm) || (isOver && !alarm.enabled)) return;
    if (!(await changeNightAlarm(store, night, { alarm, alarmChosenAt }))) return;
    // The same night may have been read again meanwhile.
    if (current().night?.startedAt !== night.startedAt) return;
    update({ night: { ...night, alarm, alarmChosenAt } });
  }

  return {
    leave: ringer.leave,
    dismiss,
    snooze: () => snooze({ isPlanned: false }),

    /** Until the answer is called. */
    ringWhenDue: (night: RunningNight, snoozed: Tonight['snoozed']) =>
      ringer.ringWhenDue(night, snoozed, (ringing) => update({ ringing, snoozed: null })),

    /** For whoever lies down again. */
    allowRing: (night: RunningNight) => ringer.allowRing(night).catch(() => undefined),

    choose,

    /** An alarm that is changed in the night counts from then on; of several changes, the last. */
    followSaved: () => inTurn(followSaved),

    /**
     * What has rung rings no more for a night that is over. What is still to ring does so: whoever is
     * up, since `upAt`, may lie down again without a word.
     */
    dismissForMorning(night: RunningNight, upAt?: number) {
      const { ringing, snoozed } = current();
      const latestT = tonightWindow(night)?.latestT ?? Number.POSITIVE_INFINITY;
      if (ringing || snoozed || (upAt ?? Date.now()) >= latestT) dismiss(night);
    },

    /** A press in the phone's tray, which plans a snooze by itself; true when it turns the alarm off. */
    async answerFromTray(action: SleepAlarmAction): Promise<boolean> {
      const { night } = current();
      if (!night || action.ownerId !== ownerId) return false;
      if (!(await ringer.alarmIds(night)).includes(action.alarmId)) return false;
      if (action.kind === 'snooze') await snooze({ isPlanned: true });
      return action.kind === 'dismiss';
    },
  };
}
