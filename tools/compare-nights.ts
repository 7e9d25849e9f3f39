import { readFileSync } from 'node:fs';
import { z } from 'zod';
import { MINUTE_MS } from '@/platform/time-units';
import { motion } from '../src/platform/pretend-phone/motion';
import { motionSessions } from '../src/platform/pretend-phone/night-sessions';
import { analyzeNight } from '../src/sleep/measure/night-analysis';
import { median } from './bench/row';

// Compares the sleep estimate with nights that were scored in a sleep laboratory:
//   node --import tsx tools/compare-nights.ts nights.json
// The file lists nights. "stages" are runs of half minutes: "W49" is 49 half minutes awake; 1, 2, 3
// and R are sleep stages, and "-" is unknown. "movements" are "second/seconds/strength", with the
// strength in thousandths of g, as measured by a phone on a mattress of medium firmness.
const scoredNights = z.array(
  z.object({ id: z.string(), stages: z.string(), movements: z.string() }),
);

/** Factors for the strength of movements, from a soft to a hard mattress. */
const MATTRESSES = [0.3, 1, 4];
const BEDTIME = Date.parse('2026-02-01T21:00Z');
const HALF_MINUTE_MS = MINUTE_MS / 2;

const halfMinutes = (stages: string) =>
  stages.split(' ').flatMap((run) => Array<string>(Number(run.slice(1))).fill(run.charAt(0)));

/** Plays the movements to the pretend phone's sensor, and returns what it recorded. */
async function recordNight(movements: string, end: number, mattress: number) {
  motion.forget();
  Date.now = () => BEDTIME;
  await motionSessions.startAsync('dana', BEDTIME);
  motion.turn(
    ...movements.split(' ').map((movement) => {
      const [second = 0, seconds = 0, strength = 0] = movement.split('/').map(Number);
      return { at: BEDTIME + second * 1000, seconds, strength: (strength / 1000) * mattress };
    }),
  );
  Date.now = () => end;
  const minutes = await motionSessions.stopAsync('dana', BEDTIME);
  await motionSessions.clearAsync('dana', BEDTIME);
  return minutes;
}

/** Whether a half minute was awake, as scored by the laboratory and as estimated. */
type Pair = { scored: boolean; estimated: boolean };

/** Cohen's kappa: the agreement beyond chance, between -1 and 1. */
function kappa(pairs: readonly Pair[]): number {
  const share = (matches: (pair: Pair) => boolean) => pairs.filter(matches).length / pairs.length;
  const [scored, estimated] = [share((pair) => pair.scored), share((pair) => pair.estimated)];
  const byChance = scored * estimated + (1 - scored) * (1 - estimated);
  return (share((pair) => pair.scored === pair.estimated) - byChance) / (1 - byChance);
}

const nights = scoredNights.parse(
  JSON.parse(readFileSync(process.argv[2] ?? 'nights.json', 'utf8')),
);
for (const mattress of MATTRESSES) {
  const pairs: Pair[] = [];
  const errors: number[] = [];
  for (const { stages, movements } of nights) {
    const scored = halfMinutes(stages);
    const end = BEDTIME + scored.length * HALF_MINUTE_MS;
    const minutes = await recordNight(movements, end, mattress);
    const night = analyzeNight(minutes, { startAt: BEDTIME, endAt: end });
    if (!night?.asleepAt) continue;
    const states = new Map(night.epochs.map(({ t, state }) => [t, state]));
    for (const [half, stage] of scored.entries()) {
      const t = BEDTIME + Math.floor(half / 2) * MINUTE_MS;
      if (stage !== '-') {
        pairs.push({ scored: stage === 'W', estimated: states.get(t) === 'awake' });
      }
    }
    const slept = scored.filter((stage) => stage !== 'W' && stage !== '-').length / 2;
    errors.push(Math.abs(night.asleepMinutes - slept));
  }
  const found = pairs.filter(({ scored, estimated }) => scored && estimated).length;
  const awake = pairs.filter(({ scored }) => scored).length;
  console.log(
    `mattress x${mattress}: ${errors.length} of ${nights.length} nights usable,`,
    `kappa ${kappa(pairs).toFixed(2)}, ${Math.round((found / awake) * 100)} % of waking found,`,
    `sleep wrong by ${Math.round(median(errors))} minutes`,
  );
}
