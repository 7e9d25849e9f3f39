import { dequal } from 'dequal';
import { appState } from '@/platform/app-state';
import { oneAtATime } from '@/platform/in-turn';
import { SNOOZE_SECONDS } from '@/platform/night-module/alarm-notifications';
import type { OwnerScope } from '@/shell/owner-scope';
import { type DateKey, minuteOfDayInZone } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/write-chains';
import { missingMinutes } from '../activity-epochs';
import { listenForSleepAlarmActions, type SleepAlarmAction } from '../alarm/alarm-actions';
import { nextAlarmForNight } from '../alarm/night-alarm';
import { DEFAULT_SLEEP_ALARM, getSleepAlarms } from '../alarm/sleep-alarms';
import { getActiveNight, startNight } from '../night/active-night';
import { readPendingNightFinalization } from '../night/finalization-queue';
import { cancelNight, commitFinishedNight } from '../night/finish-night';
import { captureNightEnd } from '../night/night-end';
import { resumeNightAudio } from '../night/night-recording';
import { processPendingNightFinalization } from '../night/process-night';
import { SleepOperationTimeoutError, waitForSleepOperation } from '../operations';
import { createMotionWatch } from './motion-watch';
import { createNightBell } from './night-bell';
import {
  NIGHT_OVER,
  type NightWork,
  NOTHING_KNOWN,
  type RunningNight,
  type Tonight,
} from './tonight';

const SAVING_WAIT_MS = 5000;

type Ports = Pick<OwnerScope, 'store' | 'ownerId' | 'isOpen'> & {
  now(): OwnerScope;
  show(tonight: Tonight): void;
};

/** Begins and ends the nights of one owner, and looks after the one that runs. */
export function createNightControl({ store, ownerId, isOpen, now, show }: Ports) {
  const motion = createMotionWatch(store);
  const bell = createNightBell(store);
  const inTurn = oneAtATime();
  let tonight = NOTHING_KNOWN;
  /** What was looked up before the latest press may be wrong by now. */
  let presses = 0;
  /** The first press counts, however often the night has to be finished again. */
  let end: { startedAt: number; finishedAt: number } | null = null;

  function update(patch: Partial<Tonight>) {
    const next = { ...tonight, ...patch };
    if (!isOpen() || dequal(tonight, next)) return;
    tonight = next;
    show(next);
  }

  async function act(working: NightWork, work: (night: RunningNight | null) => Promise<unknown>) {
    if (tonight.working) return;
    presses += 1;
    update({ working, trouble: null });
    await work(tonight.night ?? null);
    update({ working: null });
  }

  /** Goes on with the night that runs, if one does. */
  async function look() {
    if (tonight.working) return;
    const begun = presses;
    const isCurrent = () => begun === presses;
    const active = await getActiveNight(store, ownerId).catch(() => undefined);
    if (!isCurrent()) return;
    if (active === undefined) {
      update({ trouble: 'not-read' });
      return;
    }
    const trouble = tonight.trouble === 'not-read' ? null : tonight.trouble;
    if (active === null) {
      motion.leave();
      update({ ...NIGHT_OVER, trouble });
      return;
    }
    const { startedAt, alarm, epochs, stale, listening } = active;
    update({
      night: { ownerId, startedAt, alarm },
      isForgotten: stale,
      missingMinutes: missingMinutes(epochs),
      // It was cut off with the process that recorded.
      recording: tonight.recording ?? (listening ? 'paused' : null),
      trouble,
    });
    const isMeasured = await motion.begin(active, true);
    if (isCurrent() && isMeasured !== null) update({ isMeasured });
  }

  async function record(night: RunningNight): Promise<Tonight['recording']> {
    const endEarly = () => {
      if (tonight.night?.startedAt === night.startedAt) update({ recording: 'ended-early' });
    };
    const answer = await resumeNightAudio(store, night, endEarly).catch(() => 'unavailable');
    if (answer === 'no-night') return null;
    return answer === 'started' ? 'runs' : 'refused';
  }

  async function tonightsAlarm(startedAt: number) {
    const { timeZone } = now();
    // In the owner's turn, so that an alarm which was saved just now is among them.
    const alarms = await withWorkoutOwnerLock(store, ownerId, (store) =>
      getSleepAlarms(store, ownerId),
    );
    const clockMinuteOf = (instant: Date) => minuteOfDayInZone(instant, timeZone);
    return nextAlarmForNight(alarms, startedAt, timeZone, clockMinuteOf) ?? DEFAULT_SLEEP_ALARM;
  }

  /** Stops all that measures; what was measured last is in the record then. */
  function capture(night: RunningNight) {
    motion.leave();
    return captureNightEnd(store, night, () => motion.stopAndRead(night));
  }

  async function discard(night: RunningNight): Promise<DateKey | null> {
    await capture(night).catch(() => undefined);
    const date = await cancelNight(store, night);
    void motion.forget(night);
    return date;
  }

  async function begin(listens: boolean) {
    const startedAt = Date.now();
    const night = { ownerId, startedAt, alarm: await tonightsAlarm(startedAt) };
    await startNight(store, night);
    try {
      const [isMeasured, recording] = await Promise.all([
        motion.begin(night, false),
        listens ? record(night) : null,
      ]);
      if (!isOpen()) return;
      const trouble = isMeasured ? null : 'not-measured';
      if (isMeasured || recording === 'runs') update({ night, isMeasured, recording, trouble });
      else {
        await discard(night);
        update({ trouble });
      }
    } catch (error) {
      await discard(night);
      throw error;
    }
  }

  /** The recordings of stored nights are heard again, however long that takes. */
  const listen = () =>
    inTurn(async () => {
      try {
        while (isOpen() && (await readPendingNightFinalization(store, ownerId))) {
          update({ listening: 'runs' });
          await processPendingNightFinalization(store, ownerId, isOpen);
          now().refresh();
        }
        update({ listening: null });
      } catch {
        update({ listening: 'failed' });
      }
    });

  function showSaved({ startedAt }: RunningNight, date: DateKey) {
    if (tonight.night?.startedAt !== startedAt) return;
    update({ ...NIGHT_OVER, saved: { startedAt, date } });
    now().refresh();
    void listen();
  }

  async function save(night: RunningNight, finishedAt: number) {
    const { timeZone } = now();
    const finish = { ...night, finishedAt, timeZone, isCurrent: isOpen };
    const { saved, date } = await commitFinishedNight(store, finish);
    if (!saved) throw new Error('Another night has taken its place');
    void motion.forget(night);
    showSaved(night, date);
  }

  function showUnfinished(error: unknown) {
    const isSlow = error instanceof SleepOperationTimeoutError;
    update({ isMeasured: false, trouble: isSlow ? 'still-finishing' : 'not-finished' });
  }

  function turnAlarmOff(night: RunningNight) {
    void bell.dismiss(night, now().timeZone).catch(() => undefined);
    update({ ringing: null, snoozed: null });
  }

  const isAwaited = () => tonight.ringing !== null || tonight.snoozed !== null;

  const finish = () =>
    act('finish', async (night) => {
      if (!night) return;
      const { startedAt } = night;
      if (end?.startedAt !== startedAt) end = { startedAt, finishedAt: Date.now() };
      const { finishedAt } = end;
      if (isAwaited()) turnAlarmOff(night);
      try {
        await capture(night);
        // Only the wait ends: a night that is saved later is shown then.
        if (isOpen()) await waitForSleepOperation(save(night, finishedAt), SAVING_WAIT_MS);
      } catch (error) {
        showUnfinished(error);
      }
    });

  async function snooze(isPlanned = false) {
    const { night, ringing } = tonight;
    if (!night || (!ringing && !isPlanned)) return;
    const until = Date.now() + SNOOZE_SECONDS * 1000;
    update({ ringing: null, snoozed: { until, note: ringing ?? 'windowEnd' } });
    await (isPlanned ? bell.silence(night) : bell.snooze(night, now().timeZone));
  }

  async function dismiss() {
    if (tonight.night) turnAlarmOff(tonight.night);
    await finish();
  }

  /** A press in the phone's tray, which has planned the snooze by itself. */
  async function hear(action: SleepAlarmAction) {
    const { night } = tonight;
    if (!night || action.ownerId !== ownerId) return;
    if (!(await bell.alarmIds(night)).includes(action.alarmId)) return;
    await (action.kind === 'snooze' ? snooze(true) : dismiss());
  }

  return {
    look,
    finish,
    dismiss,
    listen,
    snooze: () => snooze(),

    /** Until the answer is called. */
    watchAlarm: (night: RunningNight, snoozed: Tonight['snoozed'], timeZone: string) =>
      bell.watch(night, snoozed, timeZone, (ringing) => update({ ringing, snoozed: null })),

    /** Until the answer is called. */
    open() {
      void listen();
      const stopWatching = appState.subscribe((state) => {
        if (state === 'active') void look();
      });
      const stopListening = listenForSleepAlarmActions((action) => void hear(action));
      return () => {
        stopWatching();
        stopListening();
        motion.leave();
        void bell.hush();
      };
    },

    start: (listens: boolean) =>
      act('start', () => begin(listens).catch(() => update({ trouble: 'not-started' }))),

    cancel: () =>
      act('cancel', async (night) => {
        if (!night) return;
        if (isAwaited()) turnAlarmOff(night);
        try {
          const date = await discard(night);
          if (date) showSaved(night, date);
          else update(NIGHT_OVER);
        } catch (error) {
          showUnfinished(error);
        }
      }),

    measure: () =>
      act('measure', async (night) => {
        if (!night || tonight.isForgotten) return;
        end = null;
        const isMeasured = (await motion.begin(night, false).catch(() => false)) === true;
        update({ isMeasured, trouble: isMeasured ? null : 'not-measured' });
      }),

    record: () =>
      act('record', async (night) => {
        if (!night || tonight.isForgotten) return;
        end = null;
        update({ recording: await record(night) });
      }),
  };
}
