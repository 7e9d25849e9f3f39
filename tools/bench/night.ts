import { analyzeNightEvidence } from '@/sleep/evidence/night-evidence';
import { loadDeferredSleepHistory } from '@/sleep/history/sleep-history';
import { analyzeNight } from '@/sleep/night-analysis';
import { HEAVY_USER, measuredNights } from '../heavy-user';
import { type Row, timed } from './row';

const MINUTE_MS = 60_000;
const MINUTES = 480;
const NIGHTS = 30;
const SNORES = 200;
const TODAY = '2026-12-31';
const { ownerId } = HEAVY_USER;

function restlessMonth() {
  const nights = measuredNights(NIGHTS, TODAY);
  const sounds = nights.flatMap(({ date, inBedAt }) =>
    Array.from({ length: SNORES }, (_, index) => {
      const startT = Date.parse(inBedAt) + index * 2 * MINUTE_MS;
      const startAt = new Date(startT).toISOString();
      const endAt = new Date(startT + 5000).toISOString();
      return { ownerId, date, kind: 'snore', startAt, endAt, confidence: 0.9 };
    }),
  );
  return { nights, sounds };
}

/** The screen cannot be touched or drawn for that long: the longest work between two turns. */
async function longestHold(load: (yieldToUi: () => Promise<void>) => Promise<unknown>) {
  let longest = 0;
  let start = performance.now();
  const yieldToUi = async () => {
    longest = Math.max(longest, performance.now() - start);
    await new Promise((resolve) => setTimeout(resolve));
    start = performance.now();
  };
  await load(yieldToUi);
  return Math.max(longest, performance.now() - start);
}

/** A frame lasts 16 ms. A phone needs about ten times as long as the machine that measures. */
export async function bench(): Promise<Row[]> {
  const { nights, sounds } = restlessMonth();
  const [night] = nights;
  if (!night) throw new Error('A month has nights.');
  const startAt = Date.parse(night.inBedAt);
  const endAt = startAt + MINUTES * MINUTE_MS;
  const { date, epochs } = night;

  const floor = 'its minutes added up';
  const floorMs = await timed(() => epochs.reduce((sum, { activity }) => sum + activity, 0));
  const ms = await timed(() => analyzeNight(epochs, { startAt, endAt }));
  const heard = sounds.filter((sound) => sound.date === date);
  const known = { ownerId, date, startedAt: startAt, endedAt: endAt, epochs, sounds: heard };
  const evidenceMs = await timed(() => analyzeNightEvidence({ ...known, recordings: [] }));
  const holds: number[] = [];
  await timed(async () => {
    const record = { ownerId, nights, sounds, audioDates: [], today: TODAY, period: 30 as const };
    holds.push(await longestHold((yieldToUi) => loadDeferredSleepHistory(record, { yieldToUi })));
  });
  const hold = holds.sort((a, b) => a - b)[Math.floor(holds.length / 2)] ?? 0;
  return [
    { what: 'a night scored', ms, floor, floorMs },
    { what: 'what was seen and heard in a night', ms: evidenceMs, floor, floorMs },
    { what: "the longest hold of a month's sleep history", ms: hold, floor, floorMs },
  ];
}
