import { onReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { continueNight, endNight, getActiveNight, startNight } from '../active-night/active-night';
import { listenForSleepAlarmActions } from '../alarm/alarm-actions';
import { endSnoozes, stopShownAlarms } from '../alarm/alarm-occurrence';
import { LONGEST_NIGHT_MS, missingMinutes } from '../measure/activity-epochs';
import { SleepOperationTimeoutError, waitForSleepOperation } from '../operations';
import type { Readiness } from '../screen/use-readiness';
import { createNightAlarm } from './night-alarm';
import { createNightSensors } from './night-sensors';
import { createNightState, type NightDeps } from './night-state';
import { commitFinishedNight, type FinishedNight } from './record/commit-finished-night';
import { createRecordingAnalysis } from './recording-analysis';
import { NIGHT_OVER, type RunningNight } from './tonight';

const SAVING_WAIT_MS = 5000;
const LATE_PRESS_MS = 1000;

/** Starts, resumes and finishes the nights of one owner. */
export function createNightControl(deps: NightDeps) {
  const { store, ownerId, scope } = deps;
  const state = createNightState(deps);
  const { current, update, act } = state;
  const sensors = createNightSensors(deps, state);
  const alarm = createNightAlarm(deps, state);
  const analyzeRecordings = createRecordingAnalysis(deps, state);
  /** When the night was last continued. An `endedAt` stored before that no longer counts. */
  let continuedAt = 0;

  /** Reads the active night, and resumes measuring it. */
  async function refresh() {
    if (current().working) return;
    const signal = state.beginReading();
    const active = await getActiveNight(store, ownerId).catch(
      logFailure('reading the active night'),
    );
    if (signal.aborted) return;
    if (active === undefined) {
      update({ problem: 'not-read' });
      return;
    }
    const { problem: before, recording } = current();
    const problem = before === 'not-read' ? null : before;
    if (active === null) {
      void sensors.disconnect();
      update({ ...NIGHT_OVER, problem });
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
    // The application was closed before the night was stored, or nobody ended the night.
    const endedAt = active.endedAt ?? (stale ? startedAt + LONGEST_NIGHT_MS : null);
    if (endedAt !== null && endedAt > continuedAt) {
      await finishAt(endedAt);
      return;
    }
    const isMeasured = await sensors.measure(active, { resumeOnly: true });
    if (!signal.aborted && isMeasured !== null) update({ isMeasured });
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
      if (scope().signal.aborted) return;
      const problem = isMeasured ? null : 'not-measured';
      if (isMeasured || recording === 'runs') {
        update({ night, isMeasured, recording, problem });
      } else {
        await sensors.discard(night);
        update({ problem });
      }
    } catch (error) {
      await sensors.discard(night);
      throw error;
    }
  }

  function showOver(saved = current().saved) {
    update({ ...NIGHT_OVER, saved, hasJustEnded: true });
    setTimeout(() => update({ hasJustEnded: false }), LATE_PRESS_MS);
  }

  function showSaved({ startedAt }: RunningNight, finished: FinishedNight) {
    if (current().night?.startedAt !== startedAt) return;
    showOver({ startedAt, ...finished });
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
    logFailure('ending a night')(error);
    // An earlier attempt may have succeeded meanwhile.
    if (current().night?.startedAt !== startedAt) return;
    const isSlow = error instanceof SleepOperationTimeoutError;
    const problem = isSlow ? 'still-finishing' : 'not-finished';
    update({ isMeasured: false, ringing: null, problem });
  }

  const start = (isRecorded: boolean) =>
    act('start', () =>
      begin(isRecorded).catch((reason) => {
        logFailure('starting a night')(reason);
        update({ problem: 'not-started' });
      }),
    );

  const finishAt = (time: number) =>
    act('finish', async (night) => {
      if (!night) return;
      // First, since the application may be closed while the sensors stop.
      endNight(store, night, time).catch(logFailure('storing the end of a night'));
      // The alarm of a stale night was yesterday's: what rings now is today's.
      if (!current().isStale) alarm.dismissForMorning(night, time);
      try {
        await sensors.stop(night);
        // A timeout ends only the wait: `save` shows the night once it is stored.
        await waitForSleepOperation(save(night, time), SAVING_WAIT_MS);
      } catch (error) {
        showUnfinished(night, error);
      }
    });

  const cancel = () =>
    act('cancel', async (night) => {
      if (!night) return;
      alarm.dismissForMorning(night);
      try {
        const date = await sensors.discard(night);
        if (date) showSaved(night, { date, other: null });
        else showOver();
      } catch (error) {
        continuedAt = Date.now();
        showUnfinished(night, error);
      }
    });

  /** Turning the alarm off also finishes the night. */
  async function dismissAlarm() {
    const { night } = current();
    if (night) alarm.dismiss(night);
    await finishAt(Date.now());
    update({ ringing: null });
  }

  /** For a press on the sleep screen: also stops every other alarm that rings or was snoozed. */
  const stoppingAlarms = (work: () => Promise<void>) => async () => {
    stopShownAlarms(ownerId).catch(logFailure('stopping the other alarms'));
    await work();
    // Not before: it looks for a snooze of the night's own alarm.
    endSnoozes(ownerId).catch(logFailure('ending the snoozes of the other alarms'));
  };

  /** Continues a night, even one that could not be finished. */
  const resume =
    (working: 'measure' | 'record', work: (night: RunningNight) => Promise<void>) => () =>
      act(working, async (night) => {
        if (!night || current().isStale) return;
        continuedAt = Date.now();
        continueNight(store, night).catch(logFailure('continuing a night'));
        await work(night);
      });

  return {
    /** Subscribes to the phone and to the alarm's notification buttons. Returns the cleanup. */
    connect() {
      void analyzeRecordings();
      const stopWatching = onReturn(() => {
        void refresh();
        void analyzeRecordings();
      });
      const stopListening = listenForSleepAlarmActions(async (action) => {
        if (await alarm.answerFromTray(action)) await dismissAlarm();
      });
      return () => {
        stopWatching();
        stopListening();
        void sensors.disconnect();
        void alarm.dispose();
      };
    },

    ringWhenDue: alarm.ringWhenDue,

    actions: {
      start,
      finish: stoppingAlarms(() => finishAt(Date.now())),
      cancel: stoppingAlarms(cancel),
      dismissAlarm: stoppingAlarms(dismissAlarm),
      snoozeAlarm: alarm.snooze,
      /** To be called after alarms were edited. */
      followSavedAlarms: () =>
        alarm.followSaved().catch(logFailure('applying an edited alarm to the night')),
      refresh,
      analyzeRecordings,

      /** Clears the messages about a sensor or a microphone that can be used by now. */
      noteReadiness({ motion, mayRecord }: Readiness) {
        const { problem, recording } = current();
        if (motion === 'continuous' && problem === 'not-measured') update({ problem: null });
        if (mayRecord && recording === 'refused') update({ recording: null });
      },

      resumeMeasuring: resume('measure', async (night) => {
        const isMeasured =
          (await sensors.measure(night).catch(logFailure('resuming the motion sensor'))) === true;
        update({ isMeasured, problem: isMeasured ? null : 'not-measured' });
      }),

      resumeRecording: resume('record', async (night) => {
        update({ recording: await sensors.record(night) });
      }),
    },
  };
}
