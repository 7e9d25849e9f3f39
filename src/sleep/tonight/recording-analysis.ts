import { oneAtATime } from '@/platform/in-turn';
import { readNextAnalysisJob } from '../sound/analysis/analysis-queue';
import { analyzeNextNight } from '../sound/analysis/analyze-next-night';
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
        while (isOpen() && (await readNextAnalysisJob(store, ownerId))) {
          update({ analysis: 'runs' });
          await analyzeNextNight(store, ownerId, isOpen);
        }
        update({ analysis: null });
      } catch {
        update({ analysis: 'failed' });
      }
    });
}
