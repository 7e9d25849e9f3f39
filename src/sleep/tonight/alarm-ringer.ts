import { he } from '@/i18n/he';
import { appState } from '@/platform/app-state';
import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { SNOOZE_SECONDS } from '@/platform/night-module/alarm-ids';
import type { Store } from '@/store/types';
import {
  acknowledgeSleepAlarmOccurrence,
  endAlarmSilence,
  isSnoozePlanned,
  scheduleSleepAlarmSnooze,
} from '../alarm/alarm-occurrence';
import { LONGEST_ALARM_DELAY_MS } from '../alarm/alarm-times';
import {
  alarmDismissedAt,
  NIGHT_ALARM_ID,
  rememberAlarmDismissal,
} from '../alarm/dismissed-alarms';
import { type AlarmPlayback, playAlarm } from '../alarm/play-alarm';
import { getSleepAlarms } from '../alarm/sleep-alarms';
import { createActiveNightWakeChecker } from '../alarm/wake-checker';
import type { WakeNote } from '../alarm/wake-moment';
import { loadNightModule } from '../night-module';
import { waitForSleepOperation } from '../operations';
import { getActiveNight } from './record/active-night';
import type { RunningNight, Tonight } from './tonight';
import { tonightWindow } from './tonight-window';

const CHECKING_MS = 30_000;
const SILENCING_WAIT_MS = 1500;
/** The native module ends a ring after this. One that still plays when the alarm is due lasts longer. */
const LONGEST_RING_MS = 600_000;
/** Timers may fire a little early, when the alarm is not due yet. */
const EARLY_TIMER_MS = 50;

/**
 * Rings the alarm of the active night at a good moment within its window, while the application runs.
 * If it does not, the planned notification rings at the end of the window.
 */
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

  /** Timers rest until this instant, to save battery. */
  async function keepScriptAwakeFrom(instant: number | null) {
    const module = await loadNightModule();
    await module
      ?.keepScriptAwakeFromAsync(instant)
      .catch(logFailure('keeping the timers of the night awake'));
  }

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
   * The planned alarm stays if no sound could be played, and after an early ring: the application may
   * die before it is answered.
   */
  async function ring(
    night: RunningNight,
    signal: AbortSignal,
    { isEarly, onRing }: { isEarly: boolean; onRing(): void },
  ) {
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

  /** Whether the alarm was turned off during this night and its window. */
  async function isDismissed(night: RunningNight): Promise<boolean> {
    const { ownerId, startedAt, alarm } = night;
    const bounds = tonightWindow(night);
    if (dismissedNight === startedAt) return true;
    if (!bounds) return false;
    const since = Math.max(startedAt, bounds.earliestT);
    return (await alarmDismissedAt(store, ownerId, alarm, since)) !== null;
  }

  return {
    /** Lets alarms ring that were silenced by an earlier night of the same morning. */
    allowRing: (night: RunningNight) =>
      inTurn(async () => {
        for (const id of await alarmIds(night)) await endAlarmSilence(night.ownerId, id);
      }),

    silence,
    alarmIds,

    /**
     * Checks every 30 seconds whether to ring. Returns a function that stops this. `onRing` is called
     * also when no sound could be played, and with null when a snooze is over for too long to ring.
     * An early ring that ended unanswered is repeated at the end of the window.
     */
    ringWhenDue(
      night: RunningNight,
      { ringing, snoozed }: Pick<Tonight, 'ringing' | 'snoozed'>,
      onRing: (note: WakeNote | null) => void,
    ): () => void {
      const { ownerId, startedAt } = night;
      const planned = tonightWindow(night);
      void keepScriptAwakeFrom((snoozed ? Date.now() : planned?.earliestT) ?? null);
      if (!planned || (ringing && rangAt + LONGEST_RING_MS > planned.latestT))
        return () => undefined;
      const boundsNow = () => {
        const { earliestT, latestT } = tonightWindow(night) ?? planned;
        return { earliestT: ringing ? latestT : earliestT, latestT };
      };
      const watch = new AbortController();
      const ringFor = (note: WakeNote) =>
        ring(night, watch.signal, {
          isEarly: Date.now() < boundsNow().latestT,
          onRing: () => onRing(note),
        });

      const checker = createActiveNightWakeChecker({
        get bounds() {
          return boundsNow();
        },
        now: Date.now,
        async readNight() {
          const active = await getActiveNight(store, ownerId);
          return active?.startedAt === startedAt ? active : null;
        },
        async answered() {
          if (await isDismissed(night)) return 'dismissed';
          // The alarm may have another wake time by now, with which `alarmIds` does not find it.
          const ids = [night.alarm.id, ...(await alarmIds(night))];
          return (await isSnoozePlanned(ids)) ? 'snoozed' : null;
        },
        wake: ({ noteKey }) => ringFor(noteKey),
      });

      let isSnoozeOver = false;
      async function checkSnooze(
        { until, note }: NonNullable<Tonight['snoozed']>,
        latestT: number,
      ) {
        if (isSnoozeOver || Date.now() < until) return;
        isSnoozeOver = true;
        if (Date.now() > Math.max(until, latestT) + LONGEST_ALARM_DELAY_MS) onRing(null);
        else await ringFor(note);
      }
      const check = () => {
        const checked = snoozed ? checkSnooze(snoozed, boundsNow().latestT) : checker.check();
        checked.catch(logFailure('checking whether to ring'));
      };
      check();
      const checking = setInterval(check, CHECKING_MS);
      // The phone rings by itself at that moment: show the button that stops it.
      const untilLast = (snoozed?.until ?? planned.latestT) - Date.now();
      const lastCheck = untilLast > 0 ? setTimeout(check, untilLast + EARLY_TIMER_MS) : undefined;
      const stopListening = appState.subscribe((state) => {
        if (state === 'active') check();
      });
      return () => {
        watch.abort();
        checker.cancel();
        clearInterval(checking);
        clearTimeout(lastCheck);
        stopListening();
      };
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
