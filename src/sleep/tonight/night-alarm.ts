import { SNOOZE_SECONDS } from '@/platform/night-module/alarm-notifications';
import { inOwnersTurn } from '@/store/owners-turn';
import type { SleepAlarmAction } from '../alarm/alarm-actions';
import { nextAlarmForNight } from '../alarm/next-alarm';
import { DEFAULT_SLEEP_ALARM, getSleepAlarms, type SleepAlarm } from '../alarm/sleep-alarms';
import { createNightBell } from './night-bell';
import type { RunningNight, Tonight } from './tonight';
import type { NightPorts, TonightControl } from './tonight-state';
import { tonightsWindow } from './tonights-window';

/** Which alarm ends a night, and what becomes of it when somebody answers. */
export function createNightAlarm(
  { store, ownerId }: NightPorts,
  { known, update }: TonightControl,
) {
  const bell = createNightBell(store);

  function turnOff(night: RunningNight) {
    void bell.dismiss(night).catch(() => undefined);
    update({ ringing: null, snoozed: null });
  }

  async function snooze(isPlanned: boolean) {
    const { night, ringing } = known();
    if (!night || (!ringing && !isPlanned)) return;
    const until = Date.now() + SNOOZE_SECONDS * 1000;
    update({ ringing: null, snoozed: { until, note: ringing ?? 'windowEnd' } });
    await (isPlanned ? bell.silence(night) : bell.snooze(night));
  }

  return {
    hush: bell.hush,
    turnOff,
    snooze: () => snooze(false),

    /** Until the answer is called. */
    watch: (night: RunningNight, snoozed: Tonight['snoozed']) =>
      bell.watch(night, snoozed, (ringing) => update({ ringing, snoozed: null })),

    async of(startedAt: number): Promise<SleepAlarm> {
      // In the owner's turn, so that an alarm which was saved just now is among them.
      const alarms = await inOwnersTurn(store, ownerId, (store) => getSleepAlarms(store, ownerId));
      return nextAlarmForNight(alarms, startedAt) ?? DEFAULT_SLEEP_ALARM;
    },

    /** Whoever is up wants to hear no snooze, and nothing that the phone rings by itself. */
    turnOffOnceRung(night: RunningNight) {
      const { ringing, snoozed } = known();
      const latestT = tonightsWindow(night)?.latestT ?? Number.POSITIVE_INFINITY;
      if (ringing || snoozed || Date.now() >= latestT) turnOff(night);
    },

    /** A press in the phone's tray, which plans a snooze by itself; true when it turns the alarm off. */
    async hear(action: SleepAlarmAction): Promise<boolean> {
      const { night } = known();
      if (!night || action.ownerId !== ownerId) return false;
      if (!(await bell.alarmIds(night)).includes(action.alarmId)) return false;
      if (action.kind === 'snooze') await snooze(true);
      return action.kind === 'dismiss';
    },
  };
}
