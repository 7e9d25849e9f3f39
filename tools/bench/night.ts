import { MINUTE_MS } from '@/platform/time-units';
import { loadDeferredSleepHistory } from '@/sleep/history/sleep-history';
import { analyzeNight } from '@/sleep/measure/night-analysis';
import { analyzeNightEvidence } from '@/sleep/report/evidence/night-evidence';
import { HEAVY_USER } from '@/testing/lived/heavy-user';
import { sampleNights } from '@/testing/sample-nights';
import { median, type Row, timed } from './row';

const OWNER = { ...HEAVY_USER, today: '2026-12-31' };

/** The longest time between two pauses, during which the screen cannot respond. */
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

/** Times the analysis of nights. A frame lasts 16 ms; a phone takes about ten times as long. */
export async function bench(): Promise<Row[]> {
  const month = sampleNights(OWNER);
  const restless = month.find(({ kind }) => kind === 'snoring');
  if (!restless?.night) throw new Error('This month should have a night of snoring.');
  const { date, epochs, inBedAt, timeInBedMinutes } = restless.night;
  const startAt = Date.parse(inBedAt);
  const endAt = startAt + timeInBedMinutes * MINUTE_MS;

  const floor = 'its minutes added up';
  const floorMs = await timed(() => epochs.reduce((sum, { activity }) => sum + activity, 0));
  const ms = await timed(() => analyzeNight(epochs, { startAt, endAt }));
  const { ownerId } = OWNER;
  const { sounds, recordings } = restless;
  const known = { ownerId, date, startedAt: startAt, endedAt: endAt, epochs, sounds, recordings };
  const evidenceMs = await timed(() => analyzeNightEvidence(known));
  const holds: number[] = [];
  await timed(async () => {
    const record = {
      ...OWNER,
      nights: month.flatMap(({ night }) => night ?? []),
      sounds: month.flatMap((night) => night.sounds),
      audioDates: [],
      period: 30 as const,
    };
    holds.push(await longestHold((yieldToUi) => loadDeferredSleepHistory(record, { yieldToUi })));
  });
  return [
    { what: 'a night scored', ms, floor, floorMs },
    { what: 'what was seen and heard in a night', ms: evidenceMs, floor, floorMs },
    { what: "the longest hold of a month's sleep history", ms: median(holds), floor, floorMs },
  ];
}
