import { oneAtATime } from '@/platform/in-turn';
import { processPendingNightFinalization } from '../sound/analysis/analyze-next-night';
import { readPendingNightFinalization } from '../sound/analysis/finalization-queue';
import type { NightDeps, NightState } from './night-state';

/** Analyzes the recordings of stored nights, however long that takes. */
export function createRecordingAnalysis(
  { store, ownerId, isOpen }: NightDeps,
  { update }: NightState,
) {
  const inTurn = oneAtATime();
  return () =>
    inTurn(async () => {
      try {
        while (isOpen() && (await readPendingNightFinalization(store, ownerId))) {
          update({ analysis: 'runs' });
          await processPendingNightFinalization(store, ownerId, isOpen);
        }
        update({ analysis: null });
      } catch {
        update({ analysis: 'failed' });
      }
    });
}
