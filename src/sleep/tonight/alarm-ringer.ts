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
import {
  alarmDismissedAt,
  NIGHT_ALARM_ID,
  rememberAlarmDismissal,
} from '../alarm/dismissed-alarms';
import { type AlarmPlayback, playAlarm } from '../alarm/play-alarm';
import { getSleepAlarms } from '../alarm/sleep-alarms';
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

  /** The ids of the saved alarms with this night's wake time, enabled ones first. */
  async function alarmIds({ ownerId, alarm }: RunningNight): Promise<[string, ...string[]]> {
    const alarms = await getSleepAlarms(store, ownerId).catch((reason) => {
      logFailure('reading the alarms of the night')(reason);
      return [];
    });
    const atThatTime = alarms.filter(({ wakeTime }) => wakeTime === alarm.wakeTime);
    atThatTime.sort((one, other) => Number(other.enabled) - Number(one.enabled));
    const [first = NIGHT_ALARM_ID, ...others] = atThatTime.map(({ id }) => id);
    return [first, ...others];
  }

  /** Silences the phone's planned alarms for this morning, but for the snooze of `snoozedId`. */
  const acknowledge = (night: RunningNight, snoozedId?: string) =>
    inTurn(async () => {
      const wakeAt = tonightWindow(night)?.latestT ?? Date.now();
      for (const id of await alarmIds(night)) {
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
      const [alarmId] = await alarmIds(night);
      await (await loadNightModule())?.stopWakeAlarmAsync(night.ownerId, alarmId);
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
    const [alarmId] = await alarmIds(night);
    if (signal.aborted) return;
    const playing = await playAlarm(alarm.sound, alarm.fadeInSeconds, {
      ownerId,
      alarmId,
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
      const { ownerId, startedAt, alarm } = night;
      const since = Math.max(startedAt, tonightWindow(night)?.earliestT ?? 0);
      if (dismissedNight === startedAt) return 'dismissed';
      if ((await alarmDismissedAt(store, ownerId, alarm, since)) !== null) return 'dismissed';
      // The alarm may have another wake time by now, with which `alarmIds` does not find it.
      return (await isSnoozePlanned([alarm.id, ...(await alarmIds(night))])) ? 'snoozed' : null;
    },

    /** Plans a notification that rings in ten minutes, also when the application is closed. */
    async snooze(night: RunningNight) {
      const [alarmId] = await alarmIds(night);
      // Queued, since a pending acknowledgement would cancel the snooze.
      const planned = inTurn(() =>
        scheduleSleepAlarmSnooze(alarmId, night.ownerId, night.alarm.sound),
      );
      // Planned before the sound stops: the application may die in between.
      await waitForSleepOperation(planned, SILENCING_WAIT_MS).catch(
        logFailure('planning a snooze'),
      );
      stopShownAlarms(night.ownerId).catch(logFailure('stopping the other alarms'));
      await silence(night);
      // A planned alarm that comes before the end of the snooze is replaced by it; a later one stays.
      const latestT = tonightWindow(night)?.latestT ?? 0;
      if (Date.now() + SNOOZE_SECONDS * 1000 >= latestT) await acknowledge(night, alarmId);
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
      const [alarmId] = await alarmIds(night);
      // Stored, since the application may die before the night is finished.
      await rememberAlarmDismissal(store, night.ownerId, alarmId).catch(
        logFailure('storing that an alarm was turned off'),
      );
      await silenced;
    },
  };
}

export type AlarmRinger = ReturnType<typeof createAlarmRinger>;
