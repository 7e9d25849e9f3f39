import { appState } from '@/platform/app-state';
import { listenForSleepAlarmActions } from '../alarm/alarm-actions';
import { missingMinutes } from '../measure/activity-epochs';
import { SleepOperationTimeoutError, waitForSleepOperation } from '../operations';
import { createNightAlarm } from './night-alarm';
import { createNightSensors } from './night-sensors';
import { createNightState, type NightDeps } from './night-state';
import { continueNight, endNight, getActiveNight, startNight } from './record/active-night';
import { commitFinishedNight, type FinishedNight } from './record/finish-night';
import { createRecordingAnalysis } from './recording-analysis';
import { NIGHT_OVER, type RunningNight } from './tonight';

const SAVING_WAIT_MS = 5000;

/** Starts and ends the nights of one owner, and looks after the one that runs. */
export function createNightControl(deps: NightDeps) {
  const { store, ownerId, isOpen, scope } = deps;
  const state = createNightState(deps);
  const { current, update, act } = state;
  const sensors = createNightSensors(deps, state);
  const alarm = createNightAlarm(deps, state);
  const analyzeRecordings = createRecordingAnalysis(deps, state);
  /** When somebody last wanted something else than to end the night: what was said before ends none. */
  let keptAt = 0;

  /** Goes on with the night that runs, if one does. */
  async function refresh() {
    if (current().working) return;
    const signal = state.beginReading();
    const active = await getActiveNight(store, ownerId).catch(() => undefined);
    if (signal.aborted) return;
    if (active === undefined) {
      update({ problem: 'not-read' });
      return;
    }
    const before = current();
    const problem = before.problem === 'not-read' ? null : before.problem;
    // Whoever comes back may have allowed the microphone since.
    const recording = before.recording === 'refused' ? null : before.recording;
    if (active === null) {
      void sensors.disconnect();
      // Whoever comes back may have given the permission that was missing.
      update({ ...NIGHT_OVER, problem: problem === 'not-measured' ? null : problem });
      return;
    }
    const { startedAt, alarmChosenAt, epochs, stale, listening } = active;
    const night = { ownerId, startedAt, alarm: active.alarm, alarmChosenAt };
    update({
      night,
      isStale: stale,
      missingMinutes: missingMinutes(epochs),
      recording: recording ?? (listening ? sensors.findRecording(night) : null),
      problem,
    });
    // Somebody said so, and closed the application at once.
    if (active.endedAt !== null && active.endedAt > keptAt) {
      await finishAt(active.endedAt);
      return;
    }
    const isMeasured = await sensors.measure(active, { resumeOnly: true });
    if (signal.aborted || isMeasured === null) return;
    update({ isMeasured, problem: isMeasured && problem === 'not-measured' ? null : problem });
  }

  async function begin(isRecorded: boolean) {
    const startedAt = Date.now();
    const night = {
      ownerId,
      startedAt,
      alarm: await alarm.choose(startedAt),
      alarmChosenAt: startedAt,
    };
    await startNight(store, night);
    void alarm.allowRing(night);
    try {
      const [isMeasured, recording] = await Promise.all([
        sensors.measure(night),
        isRecorded ? sensors.record(night) : null,
      ]);
      if (!isOpen()) return;
      const problem = isMeasured ? null : 'not-measured';
      if (isMeasured || recording === 'runs') {
        update({ night, isMeasured: isMeasured || null, recording, problem });
      } else {
        await sensors.discard(night);
        update({ problem });
      }
    } catch (error) {
      await sensors.discard(night);
      throw error;
    }
  }

  function showSaved({ startedAt }: RunningNight, finished: FinishedNight) {
    if (current().night?.startedAt !== startedAt) return;
    update({ ...NIGHT_OVER, saved: { startedAt, ...finished } });
    void analyzeRecordings();
  }

  async function save(night: RunningNight, finishedAt: number) {
    const { timeZone } = scope();
    const finished = await commitFinishedNight(store, { ...night, finishedAt, timeZone });
    if (!finished) throw new Error('This night was cancelled');
    void sensors.forget(night);
    showSaved(night, finished);
  }

  function showUnfinished({ startedAt }: RunningNight, error: unknown) {
    // An earlier press may have ended it meanwhile.
    if (current().night?.startedAt !== startedAt) return;
    const isSlow = error instanceof SleepOperationTimeoutError;
    const problem = isSlow ? 'still-finishing' : 'not-finished';
    update({ isMeasured: false, ringing: null, problem });
  }

  const start = (isRecorded: boolean) =>
    act('start', () => begin(isRecorded).catch(() => update({ problem: 'not-started' })));

  const finishAt = (time: number) =>
    act('finish', async (night) => {
      if (!night) return;
      // Before all else: somebody may close the application while the sensors stop.
      endNight(store, night, time).catch(() => undefined);
      alarm.dismissForMorning(night, time);
      try {
        await sensors.stop(night);
        // Only the wait ends: a night that is saved later is shown then.
        await waitForSleepOperation(save(night, time), SAVING_WAIT_MS);
      } catch (error) {
        showUnfinished(night, error);
      }
    });

  const finish = () => finishAt(Date.now());

  const cancel = () =>
    act('cancel', async (night) => {
      if (!night) return;
      alarm.dismissForMorning(night);
      try {
        const date = await sensors.discard(night);
        if (date) showSaved(night, { date, other: null });
        else update(NIGHT_OVER);
      } catch (error) {
        keptAt = Date.now();
        showUnfinished(night, error);
      }
    });

  /** Whoever turns the alarm off is up. */
  async function dismissAlarm() {
    const { night } = current();
    if (night) alarm.dismiss(night);
    await finish();
    update({ ringing: null });
  }

  /** For whoever sleeps on after all: then the night ends later than was said. */
  const resume =
    (working: 'measure' | 'record', work: (night: RunningNight) => Promise<void>) => () =>
      act(working, async (night) => {
        if (!night || current().isStale) return;
        keptAt = Date.now();
        continueNight(store, night).catch(() => undefined);
        await work(night);
      });

  return {
    /** Follows the phone and the buttons of its notifications, until the answer is called. */
    connect() {
      void analyzeRecordings();
      const stopWatching = appState.subscribe((state) => {
        if (state === 'active') void refresh();
      });
      const stopListening = listenForSleepAlarmActions(async (action) => {
        if (await alarm.answerFromTray(action)) await dismissAlarm();
      });
      return () => {
        stopWatching();
        stopListening();
        void sensors.disconnect();
        void alarm.leave();
      };
    },

    ringWhenDue: alarm.ringWhenDue,

    /** What somebody can do on a screen. */
    actions: {
      start,
      finish,
      cancel,
      dismissAlarm,
      snoozeAlarm: alarm.snooze,
      /** After the owner changed their alarms. */
      followSavedAlarms: () => alarm.followSaved().catch(() => undefined),
      refresh,
      analyzeRecordings,

      resumeMeasuring: resume('measure', async (night) => {
        const isMeasured = (await sensors.measure(night).catch(() => false)) === true;
        update({ isMeasured, problem: isMeasured ? null : 'not-measured' });
      }),

      resumeRecording: resume('record', async (night) => {
        update({ recording: await sensors.record(night) });
      }),
    },
  };
}
