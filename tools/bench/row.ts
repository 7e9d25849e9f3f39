import { median as medianOrNull } from '@/sleep/median';

export type Row = { what: string; ms: number; floor: string; floorMs: number };

export const ROUNDS = 31;

/** 0 without any value. */
export const median = (taken: readonly number[]) => medianOrNull(taken) ?? 0;

/** The median of many rounds, after a few that only warm up. */
export async function timed(task: (round: number) => unknown): Promise<number> {
  const taken: number[] = [];
  for (let round = -5; round < ROUNDS; round += 1) {
    const start = performance.now();
    await task(round);
    if (round >= 0) taken.push(performance.now() - start);
  }
  return median(taken);
}
