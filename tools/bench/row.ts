import { median } from '@/sleep/median';

export type Row = { what: string; ms: number; floor: string; floorMs: number };

export const ROUNDS = 31;

export const medianMs = (taken: readonly number[]) => median(taken) ?? 0;

/** The median of many rounds, after a few that only warm up. */
export async function timed(task: (round: number) => unknown): Promise<number> {
  const taken: number[] = [];
  for (let round = -5; round < ROUNDS; round += 1) {
    const start = performance.now();
    await task(round);
    if (round >= 0) taken.push(performance.now() - start);
  }
  return medianMs(taken);
}
