import { he } from '@/i18n/he';
import { appState } from '@/platform/app-state';
import { oneAtATime } from '@/platform/in-turn';
import type { Store } from '@/store/types';
import {
  acknowledgeSleepAlarmOccurrence,
  isSnoozePlanned,
  scheduleSleepAlarmSnooze,
} from '../alarm/alarm-occurrence';
import { LONGEST_ALARM_DELAY_MS } from '../alarm/alarm-times';
import {
  NIGHT_ALARM_ID,
  rememberAlarmDismissal,
  wasAlarmDismissed,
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

/** Wakes whoever sleeps the night, at a good moment, as long as the application runs. */
export function createNightBell(store: Store) {
  const inTurn = oneAtATime();
  let playback: AlarmPlayback | null = null;
  /** When the night began whose alarm was turned off. */
  let dismissed = 0;

  /** The saved alarms that ring at the night's time; one that was changed since has no name. */
  async function alarmIds({ ownerId, alarm }: RunningNight): Promise<[string, ...string[]]> {
    const alarms = await getSleepAlarms(store, ownerId).catch(() => []);
    const ids = alarms.filter(({ wakeTime }) => wakeTime === alarm.wakeTime).map(({ id }) => id);
    const [first = NIGHT_ALARM_ID, ...others] = ids;
    return [first, ...others];
  }

  /** The phone need not ring for this morning any more, however many alarms it has for it. */
  const acknowledge = (night: RunningNight) =>
    // Each takes a planned snooze away: one that is late must not do so to the next.
    inTurn(async () => {
      const wakeAt = tonightsWindow(night)?.latestT ?? Date.now();
      for (const id of await alarmIds(night)) {
        await acknowledgeSleepAlarmOccurrence(id, night.ownerId, wakeAt);
      }
    });

  async function hush() {
    const rings = playback;
    playback = null;
    await rings?.stop();
  }

  /** Who is awake waits for no phone that hangs. */
  async function silence(night: RunningNight) {
    const silencePhone = async () => {
      const [alarmId] = await alarmIds(night);
      await (await loadNightModule())?.stopWakeAlarmAsync?.(night.ownerId, alarmId);
    };
    await Promise.allSettled(
      [hush(), silencePhone()].map((work) => waitForSleepOperation(work, SILENCING_WAIT_MS)),
    );
  }

  return {
    hush,
    alarmIds,

    /**
     * Until the answer is called. `onRing` is told also when no sound could be played, and null when
     * it is far too late for a snooze.
     */
    watch(
      night: RunningNight,
      snoozed: Tonight['snoozed'],
      onRing: (note: WakeNote | null) => void,
    ): () => void {
      const { ownerId, startedAt, alarm } = night;
      const bounds = tonightsWindow(night);
      if (!bounds) return () => undefined;
      let isOver = false;

      async function ring(note: WakeNote) {
        const [alarmId] = await alarmIds(night);
        if (isOver) return;
        const rings = await playAlarm(alarm.sound, alarm.fadeInSeconds, {
          ownerId,
          alarmId,
          title: he.sleep.alarmRinging,
          body: `${he.sleep.alarmAt} ${alarm.wakeTime}`,
        });
        if (isOver) {
          await rings?.stop();
          return;
        }
        playback = rings;
        onRing(note);
        // Without a sound of its own, the phone has to ring as planned.
        if (rings) await acknowledge(night);
      }

      const checker = createActiveNightWakeChecker({
        bounds,
        now: Date.now,
        async readNight() {
          const active = await getActiveNight(store, ownerId);
          return active?.startedAt === startedAt ? active : null;
        },
        async answered() {
          const isDismissed =
            dismissed === startedAt || (await wasAlarmDismissed(store, ownerId, alarm, bounds));
          if (isDismissed) return 'dismissed';
          return (await isSnoozePlanned(await alarmIds(night))) ? 'snoozed' : null;
        },
        wake: ({ noteKey }) => ring(noteKey),
      });
      let isSnoozeOver = false;
      const check = async () => {
        if (!snoozed) return checker.check();
        if (isSnoozeOver || Date.now() < snoozed.until) return;
        isSnoozeOver = true;
        const due = Math.max(snoozed.until, bounds.latestT);
        if (Date.now() > due + LONGEST_ALARM_DELAY_MS) onRing(null);
        else await ring(snoozed.note);
      };
      const look = () => void check().catch(() => undefined);
      look();
      const checking = setInterval(look, CHECKING_MS);
      // The phone rings by itself at that moment, and the button that ends it has to be there.
      const atLast = (snoozed?.until ?? bounds.latestT) - Date.now();
      const ending = atLast > 0 ? setTimeout(look, atLast + EARLY_TIMER_MS) : undefined;
      const stopListening = appState.subscribe((state) => {
        if (state === 'active') look();
      });
      return () => {
        isOver = true;
        checker.cancel();
        clearInterval(checking);
        clearTimeout(ending);
        stopListening();
      };
    },

    /** Rings again in ten minutes, also when the application is gone by then. */
    async snooze(night: RunningNight) {
      await silence(night);
      // In this order: whatever was planned for this morning goes, an earlier snooze too.
      await acknowledge(night);
      const [alarmId] = await alarmIds(night);
      await scheduleSleepAlarmSnooze(alarmId, night.ownerId, night.alarm.sound);
    },

    /** The alarm of this night never rings again. */
    async dismiss(night: RunningNight) {
      dismissed = night.startedAt;
      const silenced = silence(night);
      const [alarmId] = await alarmIds(night);
      await rememberAlarmDismissal(store, night.ownerId, alarmId).catch(() => undefined);
      await Promise.all([silenced, acknowledge(night)]);
    },

    silence,
  };
}
