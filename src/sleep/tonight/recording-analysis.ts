import { oneAtATime } from '@/platform/in-turn';
import { readPendingNightFinalization } from '../sound/analysis/analysis-queue';
import { processPendingNightFinalization } from '../sound/analysis/analyze-next-night';
import type { NightPorts, NightState } from './night-state';

/** Analyzes the recordings of stored nights, however long that takes. */
export function createRecordingAnalysis(
  { store, ownerId, isOpen }: NightPorts,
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
