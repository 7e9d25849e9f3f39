import { appState } from '@/platform/app-state';
import { oneAtATime } from '@/platform/in-turn';
import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { processPendingNightFinalization } from '../sound/analysis/analyze-next-night';
import { readPendingNightFinalization } from '../sound/analysis/finalization-queue';
import type { NightDeps, NightState } from './night-state';

/**
 * Analyzes the recordings of all queued nights, one after the other. Begins only in front, since the
 * phone soon suspends what runs in the background.
 */
export function createRecordingAnalysis(
  { store, ownerId, scope }: NightDeps,
  { update }: NightState,
) {
  const inTurn = oneAtATime();
  const calls = createLatestTask();
  const mayRun = () => !scope().signal.aborted && appState.current() !== 'background';
  return () => {
    const call = calls.start();
    return inTurn(async () => {
      // A call that came while this one waited does the same.
      if (call.aborted) return;
      try {
        while (mayRun() && (await readPendingNightFinalization(store, ownerId))) {
          update({ analysis: 'runs' });
          await processPendingNightFinalization(store, ownerId, scope().signal);
        }
        update({ analysis: null });
      } catch (error) {
        logFailure('analyzing the recordings of a night')(error);
        update({ analysis: 'failed' });
      }
    });
  };
}
