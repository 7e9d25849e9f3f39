/*
 * Checks that requests made during a running analysis share a single repeat, and that a failure
 * ends in a state instead of an error.
 */
import { expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { processPendingNightFinalization } from '../sound/analysis/analyze-next-night';
import type { NightDeps, NightState } from './night-state';
import { createRecordingAnalysis } from './recording-analysis';

vi.mock('../sound/analysis/analyze-next-night');
vi.mock('../sound/analysis/finalization-queue', () => ({
  // A night stays pending however often the analysis runs, so the queue never ends the repeats.
  readPendingNightFinalization: async () => ({ date: '2026-02-02' }),
}));

test('repeats an analysis that cannot be stored once, however often it was asked for meanwhile', async () => {
  const disk = Promise.withResolvers<never>();
  // Both runs get this same promise, so the repeat fails too.
  const analyze = vi.mocked(processPendingNightFinalization).mockReturnValue(disk.promise);
  const update = vi.fn();
  const scope = () => ({ signal: new AbortController().signal });
  const deps = { store: new MemoryStore(), ownerId: 'dana', scope };
  const analyzeRecordings = createRecordingAnalysis(
    deps as unknown as NightDeps,
    { update } as unknown as NightState,
  );

  const first = analyzeRecordings();
  // The four requests must come while the first analysis is still waiting for the disk.
  await vi.waitUntil(() => analyze.mock.calls.length > 0);
  const returns = [1, 2, 3, 4].map(() => analyzeRecordings());
  disk.reject(new Error('The disk is full'));
  // Would throw if a request passed the failure on to its caller.
  await Promise.all([first, ...returns]);
  expect(analyze).toHaveBeenCalledTimes(2);
  expect(update).toHaveBeenLastCalledWith({ analysis: 'failed' });
});
