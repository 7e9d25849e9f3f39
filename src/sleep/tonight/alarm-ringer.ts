import { he } from '@/i18n/he';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { SNOOZE_SECONDS } from '@/platform/night-module/alarm-ids';
import type { Store } from '@/store/types';
import {
  acknowledgeSleepAlarmOccurrence,
  endAlarmSilence,
  isSnoozePlanned,
  scheduleSleepAlarmSnooze,
  stopShownAlarms,
} from '../alarm/alarm-occurrence';
import { alarmDismissedAt, rememberAlarmDismissal } from '../alarm/dismissed-alarms';
import { type AlarmPlayback, playAlarm } from '../alarm/play-alarm';
import { getSleepAlarms, type SleepAlarm } from '../alarm/sleep-alarms';
import { loadNightModule } from '../night-module';
import { waitForSleepOperation } from '../operations';
import type { RunningNight } from './tonight';
import { tonightWindow } from './tonight-window';

const SILENCING_WAIT_MS = 1500;

/** Rings and silences the alarm of the active night. `ringWhenDue` decides when. */
export function createAlarmRinger(store: Store) {
  const inTurn = oneAtATime();
  let playback: AlarmPlayback | null = null;
  let rangAt = 0;
  /** The start of the night whose alarm was turned off. */
  let dismissedNight = 0;

  /** The night's own alarm as it is saved now, then the others with the night's wake time. */
  async function savedAlarms({ ownerId, alarm }: RunningNight): Promise<SleepAlarm[]> {
    const alarms = await getSleepAlarms(store, ownerId).catch((reason) => {
      logFailure('reading the alarms of the night')(reason);
      return [];
    });
    const own = alarms.find(({ id }) => id === alarm.id) ?? alarm;
    const atThatTime = alarms.filter(({ wakeTime }) => wakeTime === alarm.wakeTime);
    return [own, ...atThatTime.filter(({ id }) => id !== alarm.id)];
  }

  const alarmIds = async (night: RunningNight) => (await savedAlarms(night)).map(({ id }) => id);

  /** Silences the phone's planned alarms for this morning, but for the snooze of `snoozedId`. */
  const acknowledge = (night: RunningNight, snoozedId?: string) =>
    inTurn(async () => {
      const { earliestT, latestT } = tonightWindow(night) ?? { earliestT: 0, latestT: Date.now() };
      for (const { id, wakeTime } of await savedAlarms(night)) {
        // What was answered may be the snooze of an alarm that was set for later since.
        const isMoved = wakeTime !== night.alarm.wakeTime || Date.now() < earliestT;
        const wakeAt = isMoved ? null : latestT;
        const keepsSnooze = id === snoozedId;
        await acknowledgeSleepAlarmOccurrence(id, night.ownerId, wakeAt, { keepsSnooze });
      }
    });

  async function stopSound() {
    const stopped = playback;
    playback = null;
    await stopped?.stop();
  }

  /** Waits no longer than `SILENCING_WAIT_MS` for a native call that hangs. */
  async function silence(night: RunningNight) {
    const silencePhone = async () => {
      await (await loadNightModule())?.stopWakeAlarmAsync(night.ownerId, night.alarm.id);
    };
    await Promise.all(
      [stopSound(), silencePhone()].map((work) =>
        waitForSleepOperation(work, SILENCING_WAIT_MS).catch(logFailure('silencing the alarm')),
      ),
    );
  }

  /**
   * Calls `onRing` also if no sound could be played. The planned alarm stays in that case, and after an
   * early ring: the application may die before it is answered.
   */
  async function ring(night: RunningNight, signal: AbortSignal, onRing: () => void) {
    const isEarly = Date.now() < (tonightWindow(night)?.latestT ?? 0);
    const { ownerId, alarm } = night;
    const playing = await playAlarm(alarm.sound, alarm.fadeInSeconds, {
      ownerId,
      alarmId: alarm.id,
      title: he.sleep.alarmRinging,
      body: `${he.sleep.alarmAt} ${alarm.wakeTime}`,
    });
    if (signal.aborted) {
      await playing?.stop();
      return;
    }
    // An early ring that nobody answered: without the native module, it goes on by itself.
    void stopSound();
    playback = playing;
    rangAt = Date.now();
    onRing();
    if (playing && !isEarly) await acknowledge(night);
  }

  return {
    /** Lets alarms ring that were silenced by an earlier night of the same morning. */
    allowRing: (night: RunningNight) =>
      inTurn(async () => {
        for (const id of await alarmIds(night)) await endAlarmSilence(night.ownerId, id);
      }),

    ring,
    silence,
    alarmIds,
    /** When the alarm last rang in the application, in ms; 0 if it didn't. */
    rangAt: () => rangAt,

    /** How the alarm was answered, if it was: here, on its notification or before a restart. */
    async answered(night: RunningNight): Promise<'dismissed' | 'snoozed' | null> {
      const { ownerId, startedAt, alarm, alarmChosenAt } = night;
      const since = Math.max(alarmChosenAt, tonightWindow(night)?.earliestT ?? 0);
      if (dismissedNight === startedAt) return 'dismissed';
      if ((await alarmDismissedAt(store, ownerId, alarm, since)) !== null) return 'dismissed';
      return (await isSnoozePlanned(await alarmIds(night))) ? 'snoozed' : null;
    },

    /** Plans a notification that rings in ten minutes, also when the application is closed. */
    async snooze(night: RunningNight) {
      const { ownerId, alarm } = night;
      // Queued, since a pending acknowledgement would cancel the snooze.
      const planned = inTurn(() => scheduleSleepAlarmSnooze(alarm.id, ownerId, alarm.sound));
      // Planned before the sound stops: the application may die in between.
      await waitForSleepOperation(planned, SILENCING_WAIT_MS).catch(
        logFailure('planning a snooze'),
      );
      stopShownAlarms(ownerId).catch(logFailure('stopping the other alarms'));
      await silence(night);
      // A planned alarm that comes before the end of the snooze is replaced by it; a later one stays.
      const latestT = tonightWindow(night)?.latestT ?? 0;
      if (Date.now() + SNOOZE_SECONDS * 1000 >= latestT) await acknowledge(night, alarm.id);
    },

    /**
     * For closing the application. The native module keeps ringing, with a notification that stops it;
     * a sound of the application's own player has no such button.
     */
    async dispose() {
      if (!(await loadNightModule())?.playWakeAlarmAsync) await stopSound();
    },

    /** Turns off the alarm of this night for good. */
    async dismiss(night: RunningNight) {
      dismissedNight = night.startedAt;
      const silenced = Promise.all([silence(night), acknowledge(night)]);
      // Stored, since the application may die before the night is finished.
      await rememberAlarmDismissal(store, night.ownerId, night.alarm.id).catch(
        logFailure('storing that an alarm was turned off'),
      );
      await silenced;
    },
  };
}

export type AlarmRinger = ReturnType<typeof createAlarmRinger>;
