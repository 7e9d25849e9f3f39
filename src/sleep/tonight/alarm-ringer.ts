import { he } from '@/i18n/he';
import { appState } from '@/platform/app-state';
import { oneAtATime } from '@/platform/in-turn';
import { createLatestTask } from '@/platform/latest-task';
import { SNOOZE_SECONDS } from '@/platform/night-module/alarm-notifications';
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
import { tonightsWindow } from './tonights-window';

const CHECKING_MS = 30_000;
const SILENCING_WAIT_MS = 1500;
/** By so much a timer may come too early, and find nothing due. */
const EARLY_TIMER_MS = 50;

/** Rings for whoever sleeps the night, at a good moment, as long as the application runs. */
export function createAlarmRinger(store: Store) {
  const inTurn = oneAtATime();
  const watches = createLatestTask();
  let playback: AlarmPlayback | null = null;
  /** When the night began whose alarm is to ring no more. */
  let dismissed = 0;

  /** The saved alarms of the night's time, first those that are on; one changed since has no name. */
  async function alarmIds({ ownerId, alarm }: RunningNight): Promise<[string, ...string[]]> {
    const alarms = await getSleepAlarms(store, ownerId).catch(() => []);
    const atThatTime = alarms.filter(({ wakeTime }) => wakeTime === alarm.wakeTime);
    atThatTime.sort((one, other) => Number(other.enabled) - Number(one.enabled));
    const [first = NIGHT_ALARM_ID, ...others] = atThatTime.map(({ id }) => id);
    return [first, ...others];
  }

  /**
   * The phone need not ring for this morning any more, however many alarms it has for it; only the
   * one that was just snoozed rings again.
   */
  const acknowledge = (night: RunningNight, snoozedId?: string) =>
    inTurn(async () => {
      const wakeAt = tonightsWindow(night)?.latestT ?? Date.now();
      for (const id of await alarmIds(night)) {
        const keepsSnooze = id === snoozedId;
        await acknowledgeSleepAlarmOccurrence(id, night.ownerId, wakeAt, { keepsSnooze });
      }
    });

  /** Until then nobody is woken, and the application costs no battery. */
  async function runFrom(time: number | null) {
    const module = await loadNightModule();
    await module?.keepScriptAwakeFromAsync(time).catch(() => undefined);
  }

  async function stopSound() {
    const stopped = playback;
    playback = null;
    await stopped?.stop();
  }

  /** Whoever is awake waits for no phone that hangs. */
  async function silence(night: RunningNight) {
    const silencePhone = async () => {
      const [alarmId] = await alarmIds(night);
      await (await loadNightModule())?.stopWakeAlarmAsync(night.ownerId, alarmId);
    };
    await Promise.allSettled(
      [stopSound(), silencePhone()].map((work) => waitForSleepOperation(work, SILENCING_WAIT_MS)),
    );
  }

  /**
   * Where no sound of its own can be played, the phone has to ring as planned. It does so also after
   * an early ring that nobody answered: the application may die meanwhile.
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
    playback = playing;
    onRing();
    if (playing && !isEarly) await acknowledge(night);
  }

  /** Whether somebody turned off the alarm of this night; one of a night before does not count. */
  async function isDismissed(night: RunningNight): Promise<boolean> {
    const { ownerId, startedAt, alarm } = night;
    const bounds = tonightsWindow(night);
    if (dismissed === startedAt) return true;
    if (!bounds) return false;
    const since = Math.max(startedAt, bounds.earliestT);
    return (await alarmDismissedAt(store, ownerId, alarm, since)) !== null;
  }

  return {
    /** Whoever was woken and lies down again is to be woken once more. */
    allowRing: (night: RunningNight) =>
      inTurn(async () => {
        for (const id of await alarmIds(night)) await endAlarmSilence(night.ownerId, id);
      }),

    silence,
    alarmIds,

    /**
     * Checks again and again whether it is time to ring, until the answer is called. `onRing` is told
     * also when no sound could be played, and null when it is far too late for a snooze.
     */
    ringWhenDue(
      night: RunningNight,
      snoozed: Tonight['snoozed'],
      onRing: (note: WakeNote | null) => void,
    ): () => void {
      const { ownerId, startedAt } = night;
      const planned = tonightsWindow(night);
      void runFrom((snoozed ? Date.now() : planned?.earliestT) ?? null);
      if (!planned) return () => undefined;
      const boundsNow = () => tonightsWindow(night) ?? planned;
      const signal = watches.start();
      const ringFor = (note: WakeNote) =>
        ring(night, signal, {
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
          // Also of an alarm that was set for another day since.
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
        checked.catch(() => undefined);
      };
      check();
      const checking = setInterval(check, CHECKING_MS);
      // The phone rings by itself at that moment, and the button that ends it has to be there.
      const untilLast = (snoozed?.until ?? planned.latestT) - Date.now();
      const lastCheck = untilLast > 0 ? setTimeout(check, untilLast + EARLY_TIMER_MS) : undefined;
      const stopListening = appState.subscribe((state) => {
        if (state === 'active') check();
      });
      return () => {
        watches.cancel();
        checker.cancel();
        clearInterval(checking);
        clearTimeout(lastCheck);
        stopListening();
      };
    },

    /** Rings again in ten minutes, also when the application is gone by then. */
    async snooze(night: RunningNight) {
      const [alarmId] = await alarmIds(night);
      // In its turn, or an acknowledgement that is late would take it away.
      const planned = inTurn(() =>
        scheduleSleepAlarmSnooze(alarmId, night.ownerId, night.alarm.sound),
      );
      // The application may die at any moment: until then the phone rings on.
      await waitForSleepOperation(planned, SILENCING_WAIT_MS).catch(() => undefined);
      await silence(night);
      // Whoever sleeps through the snooze is still to be woken at the time that was set.
      const latestT = tonightsWindow(night)?.latestT ?? 0;
      if (Date.now() + SNOOZE_SECONDS * 1000 >= latestT) await acknowledge(night, alarmId);
    },

    /**
     * The application is closed. What the phone's module rings with goes on until somebody answers;
     * nobody could end any other sound.
     */
    async leave() {
      if (!(await loadNightModule())?.playWakeAlarmAsync) await stopSound();
    },

    /** The alarm of this night never rings again. */
    async dismiss(night: RunningNight) {
      dismissed = night.startedAt;
      const silenced = Promise.all([silence(night), acknowledge(night)]);
      const [alarmId] = await alarmIds(night);
      // Also when the application dies before the night is stored.
      await rememberAlarmDismissal(store, night.ownerId, alarmId).catch(() => undefined);
      await silenced;
    },
  };
}
