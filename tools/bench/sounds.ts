import { HOUR_MS } from '@/platform/time-units';
import { analyzeMeteredRecordingReport } from '@/sleep/sound/analysis/metered-recording';
import { median, type Row, timed } from './row';

const HOURS = 8;
const READING_MS = 100;

/** Breathing, with snoring in every second quarter of an hour. */
function loudnessAt(t: number): number {
  const isSnoring = t % (HOUR_MS / 2) < HOUR_MS / 4 && t % 4000 < 1000;
  return isSnoring ? -25 - (t % 700) / 100 : -60 + 5 * Math.sin((Math.PI * t) / 2000);
}

async function meter(fromMs: number, toMs: number): Promise<number[]> {
  const numbers: number[] = [];
  for (let t = fromMs; t < toMs; t += READING_MS) numbers.push(t, loudnessAt(t));
  return numbers;
}

/** The longest time during which the event loop is blocked. */
async function longestTurn(work: () => Promise<unknown>): Promise<number> {
  let longest = 0;
  let isOver = false;
  let start = performance.now();
  const tick = () => {
    const now = performance.now();
    longest = Math.max(longest, now - start);
    start = now;
    if (!isOver) setImmediate(tick);
  };
  setImmediate(tick);
  await work();
  isOver = true;
  return longest;
}

/** Times the analysis of a recording. A frame lasts 16 ms; a phone takes about ten times as long. */
export async function bench(): Promise<Row[]> {
  // Phones have idle callbacks, Node has none.
  globalThis.requestIdleCallback ??= ((run: () => void) => setImmediate(run)) as never;
  const stretches = await Promise.all(
    Array.from({ length: HOURS * 2 }, (_, index) =>
      meter((index * HOUR_MS) / 2, ((index + 1) * HOUR_MS) / 2),
    ),
  );
  const hear = () =>
    analyzeMeteredRecordingReport(
      HOURS * HOUR_MS,
      async (fromMs) => stretches[(fromMs * 2) / HOUR_MS],
    );
  const floor = 'its readings added up';
  const floorMs = await timed(() =>
    stretches.map((numbers) => numbers.reduce((sum, number) => sum + number, 0)),
  );
  const ms = await timed(hear);
  const holds: number[] = [];
  await timed(async () => holds.push(await longestTurn(hear)));
  return [
    { what: 'eight hours of sound heard again', ms, floor, floorMs },
    { what: 'its longest hold of the screen', ms: median(holds), floor, floorMs },
  ];
}
