import { appState } from '@/platform/app-state';
import type { DateKey } from '@/store/days';
import { listenForSleepAlarmActions } from '../alarm/alarm-actions';
import { missingMinutes } from '../measure/activity-epochs';
import { SleepOperationTimeoutError, waitForSleepOperation } from '../operations';
import { createListening } from './listening';
import { createMeasuring } from './measuring';
import { createNightAlarm } from './night-alarm';
import { getActiveNight, startNight } from './record/active-night';
import { commitFinishedNight } from './record/finish-night';
import { NIGHT_OVER, type RunningNight } from './tonight';
import { createTonightState, type NightPorts } from './tonight-state';

const SAVING_WAIT_MS = 5000;

/** Begins and ends the nights of one owner, and looks after the one that runs. */
export function createNightControl(ports: NightPorts) {
  const { store, ownerId, isOpen, now } = ports;
  const state = createTonightState(ports);
  const { known, update, act } = state;
  const measuring = createMeasuring(ports, state);
  const alarm = createNightAlarm(ports, state);
  const listen = createListening(ports, state);
  /** The first press counts, however often the night has to be finished again. */
  let end: { startedAt: number; finishedAt: number } | null = null;

  /** Goes on with the night that runs, if one does. */
  async function look() {
    if (known().working) return;
    const isCurrent = state.untilNextPress();
    const active = await getActiveNight(store, ownerId).catch(() => undefined);
    if (!isCurrent()) return;
    if (active === undefined) {
      update({ trouble: 'not-read' });
      return;
    }
    const { trouble: before, recording: heard } = known();
    const trouble = before === 'not-read' ? null : before;
    // Whoever comes back may have let the phone hear since.
    const recording = heard === 'refused' ? null : heard;
    if (active === null) {
      void measuring.leave();
      // Whoever comes back may have given the permission that was missing.
      update({ ...NIGHT_OVER, trouble: trouble === 'not-measured' ? null : trouble });
      return;
    }
    const { startedAt, epochs, stale, listening } = active;
    update({
      night: { ownerId, startedAt, alarm: active.alarm },
      isForgotten: stale,
      missingMinutes: missingMinutes(epochs),
      // It was cut off with the process that recorded.
      recording: recording ?? (listening ? 'paused' : null),
      trouble,
    });
    const isMeasured = await measuring.begin(active, true);
    if (!isCurrent() || isMeasured === null) return;
    update({ isMeasured, trouble: isMeasured && trouble === 'not-measured' ? null : trouble });
  }

  async function begin(listens: boolean) {
    const startedAt = Date.now();
    const night = { ownerId, startedAt, alarm: await alarm.of(startedAt) };
    await startNight(store, night);
    try {
      const [isMeasured, recording] = await Promise.all([
        measuring.begin(night, false),
        listens ? measuring.record(night) : null,
      ]);
      if (!isOpen()) return;
      const trouble = isMeasured ? null : 'not-measured';
      if (isMeasured || recording === 'runs') {
        update({ night, isMeasured: isMeasured || null, recording, trouble });
      } else {
        await measuring.discard(night);
        update({ trouble });
      }
    } catch (error) {
      await measuring.discard(night);
      throw error;
    }
  }

  function showSaved({ startedAt }: RunningNight, date: DateKey) {
    if (known().night?.startedAt !== startedAt) return;
    update({ ...NIGHT_OVER, saved: { startedAt, date } });
    void listen();
  }

  async function save(night: RunningNight, finishedAt: number) {
    const { timeZone } = now();
    const finish = { ...night, finishedAt, timeZone, isCurrent: isOpen };
    const { saved, date } = await commitFinishedNight(store, finish);
    if (!saved) throw new Error('Another night has taken its place');
    void measuring.forget(night);
    showSaved(night, date);
  }

  function showUnfinished(error: unknown) {
    const isSlow = error instanceof SleepOperationTimeoutError;
    update({ isMeasured: false, trouble: isSlow ? 'still-finishing' : 'not-finished' });
  }

  const finish = () =>
    act('finish', async (night) => {
      if (!night) return;
      const { startedAt } = night;
      if (end?.startedAt !== startedAt) end = { startedAt, finishedAt: Date.now() };
      const { finishedAt } = end;
      alarm.turnOffOnceRung(night);
      try {
        await measuring.capture(night);
        // Only the wait ends: a night that is saved later is shown then.
        if (isOpen()) await waitForSleepOperation(save(night, finishedAt), SAVING_WAIT_MS);
      } catch (error) {
        showUnfinished(error);
      }
    });

  async function dismiss() {
    const { night } = known();
    if (night) alarm.turnOff(night);
    await finish();
  }

  /** For whoever sleeps on after all: then the night ends later than was said. */
  const goOn =
    (working: 'measure' | 'record', work: (night: RunningNight) => Promise<void>) => () =>
      act(working, async (night) => {
        if (!night || known().isForgotten) return;
        end = null;
        await work(night);
      });

  return {
    look,
    finish,
    dismiss,
    listen,
    snooze: alarm.snooze,
    watchAlarm: alarm.watch,

    /** Until the answer is called. */
    open() {
      void listen();
      const stopWatching = appState.subscribe((state) => {
        if (state === 'active') void look();
      });
      const stopListening = listenForSleepAlarmActions(async (action) => {
        if (await alarm.hear(action)) await dismiss();
      });
      return () => {
        stopWatching();
        stopListening();
        void measuring.leave();
        void alarm.hush();
      };
    },

    start: (listens: boolean) =>
      act('start', () => begin(listens).catch(() => update({ trouble: 'not-started' }))),

    cancel: () =>
      act('cancel', async (night) => {
        if (!night) return;
        alarm.turnOffOnceRung(night);
        try {
          const date = await measuring.discard(night);
          if (date) showSaved(night, date);
          else update(NIGHT_OVER);
        } catch (error) {
          showUnfinished(error);
        }
      }),

    measure: goOn('measure', async (night) => {
      const isMeasured = (await measuring.begin(night, false).catch(() => false)) === true;
      update({ isMeasured, trouble: isMeasured ? null : 'not-measured' });
    }),

    record: goOn('record', async (night) => {
      update({ recording: await measuring.record(night) });
    }),
  };
}
