import { readFileSync } from 'node:fs';
import { z } from 'zod';
import { motion } from '../src/platform/pretend-phone/motion';
import { motionSessions } from '../src/platform/pretend-phone/night-sessions';
import { analyzeNight } from '../src/sleep/measure/night-analysis';
import { median } from '../src/sleep/median';

// How well nights are measured, against what a laboratory saw of them:
//   node --import tsx tools/compare-nights.ts nights.json
// The file lists nights. "stages" are runs of half minutes: "W49" is 49 half minutes awake, 1, 2, 3
// and R are sleep, and of "-" nobody knows. "movements" are second / seconds / strength in
// thousandths of g, as a phone on a middling mattress feels them.
const nightsSeen = z.array(z.object({ id: z.string(), stages: z.string(), movements: z.string() }));

/** From a soft mattress to a hard one. */
const MATTRESSES = [0.3, 1, 4];
const BEDTIME = Date.parse('2026-02-01T21:00Z');
const MINUTE_MS = 60_000;
const HALF_MINUTE_MS = MINUTE_MS / 2;

const halfMinutes = (stages: string) =>
  stages.split(' ').flatMap((run) => Array<string>(Number(run.slice(1))).fill(run.charAt(0)));

async function measured(movements: string, end: number, mattress: number) {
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

/** Agreement beyond chance, between -1 and 1. */
function kappa(pairs: readonly { seen: boolean; told: boolean }[]): number {
  const share = (passes: (pair: { seen: boolean; told: boolean }) => boolean) =>
    pairs.filter(passes).length / pairs.length;
  const [seen, told] = [share(({ seen }) => seen), share(({ told }) => told)];
  const byChance = seen * told + (1 - seen) * (1 - told);
  return (share(({ seen, told }) => seen === told) - byChance) / (1 - byChance);
}

const nights = nightsSeen.parse(JSON.parse(readFileSync(process.argv[2] ?? 'nights.json', 'utf8')));
for (const mattress of MATTRESSES) {
  const pairs = [];
  const errors = [];
  for (const { stages, movements } of nights) {
    const seen = halfMinutes(stages);
    const end = BEDTIME + seen.length * HALF_MINUTE_MS;
    const minutes = await measured(movements, end, mattress);
    const night = analyzeNight(minutes, { startAt: BEDTIME, endAt: end });
    if (!night?.asleepAt) continue;
    const states = new Map(night.epochs.map(({ t, state }) => [t, state]));
    for (const [half, stage] of seen.entries()) {
      const t = BEDTIME + Math.floor(half / 2) * MINUTE_MS;
      if (stage !== '-') pairs.push({ seen: stage === 'W', told: states.get(t) === 'awake' });
    }
    const slept = seen.filter((stage) => stage !== 'W' && stage !== '-').length / 2;
    errors.push(Math.abs(night.asleepMinutes - slept));
  }
  const found = pairs.filter(({ seen, told }) => seen && told).length;
  const awake = pairs.filter(({ seen }) => seen).length;
  console.log(
    `mattress x${mattress}: ${errors.length} of ${nights.length} nights usable,`,
    `kappa ${kappa(pairs).toFixed(2)}, ${Math.round((found / awake) * 100)} % of waking found,`,
    `sleep wrong by ${Math.round(median(errors) ?? 0)} minutes`,
  );
}
