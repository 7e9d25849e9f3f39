import { afterEach, expect, test } from 'vitest';
import type { Database } from '@/platform/database/types';
import { MINUTE_MS } from '@/platform/time-units';
import { openTestDatabase } from '@/testing/database';
import {
  type Application,
  endNightSimulation,
  sleep,
  startApplication,
  startNightSimulation,
} from '@/testing/night-simulation';
import { assessStoredNight } from '../measure/stored-night-assessment';
import { toSleepNight } from '../to-sleep-night';

afterEach(endNightSimulation);

/** Turns over while falling asleep and every 90 minutes, and snores after one hour and after four. */
function sleeper({ phone }: Application, { turns = true } = {}) {
  const after = (minutes: number) => Date.now() + minutes * MINUTE_MS;
  const turning = [0, 1, 2, 3, 90, 180, 270, 360, 450].map((m) => ({
    at: after(m),
    seconds: 20,
    strength: 0.1,
  }));
  if (turns) phone.motion.turn(...turning);
  phone.sound.hear({ like: 'breathing' });
  for (const at of [60, 240]) phone.sound.hear({ like: 'snoring', at: after(at), minutes: 4.5 });
}

/** The stored night; times are in minutes since bedtime. */
async function storedNight(store: Application['store'], bedtime: number) {
  const [row, ...others] = await store.all('sleep_night');
  if (!row || others.length > 0) throw new Error('There should be one night');
  const night = toSleepNight(row);
  const sounds = await store.all('night_sound', { orderBy: { column: 'startAt' } });
  const snores = sounds.filter(({ kind }) => kind === 'snore').map(({ startAt }) => startAt);
  const minuteOf = (instant: string | number) =>
    Math.floor((new Date(instant).getTime() - bedtime) / MINUTE_MS);
  return {
    date: night.date,
    inBed: night.timeInBedMinutes,
    measured: night.epochs.length,
    problem: assessStoredNight(night).reason,
    snored: [...new Set(snores.map(minuteOf))],
    audio: night.audioAnalysis?.status,
    recordings: (await store.all('sleep_recording')).map(({ startedAt }) => minuteOf(startedAt)),
  };
}

const FIRST_SNORES = [60, 61, 62, 63, 64];
const SECOND_SNORES = [240, 241, 242, 243, 244];

/** Ends early in the last minute, the rest of which a slow machine may need. */
const sleepFor = (minutes: number) => sleep(minutes - 0.9);

type Night = {
  when: string;
  bedtime?: string;
  turns?: boolean;
  /** Eight uneventful hours by default. Returns the application that is running in the morning. */
  run?: (evening: Application, database: Database) => Promise<Application>;
  /** Where the stored night differs from an uneventful one. */
  stored: object;
};

const nights: Night[] = [
  { when: 'nothing unusual happens', stored: {} },
  {
    when: 'the phone interrupts the measurement for half an hour',
    async run(app) {
      await sleep(100);
      await app.phone.motionSessions.pauseAsync();
      await sleep(30);
      await app.reopen();
      await sleepFor(350);
      return app;
    },
    stored: { problem: 'gaps', measured: 452, recordings: [0, 130] },
  },
  {
    when: 'the phone lies on a table',
    turns: false,
    stored: { problem: 'no-motion' },
  },
  {
    when: 'daylight saving time begins',
    bedtime: '2026-03-26T23:00:05+02:00',
    run: async (app) => {
      await sleepFor(420);
      return app;
    },
    stored: { date: '2026-03-27', inBed: 420, measured: 420 },
  },
  {
    when: 'daylight saving time ends',
    bedtime: '2026-10-24T23:00:05+03:00',
    run: async (app) => {
      await sleepFor(540);
      return app;
    },
    stored: { date: '2026-10-25', inBed: 540, measured: 540 },
  },
  {
    when: 'the recording is stopped and resumed',
    async run(app) {
      await sleep(150);
      app.phone.sound.interrupt();
      await sleep(20);
      await app.reopen();
      await sleepFor(310);
      return app;
    },
    stored: { recordings: [0, 170] },
  },
  {
    when: 'the application is killed and opened again at night',
    async run(_, database) {
      await sleep(150);
      const anew = await startApplication(database);
      await sleep(30);
      await anew.reopen();
      await sleepFor(300);
      return anew;
    },
    stored: { recordings: [0, 180] },
  },
  {
    when: 'the application is killed and opened again in the morning',
    async run(_, database) {
      await sleep(150);
      const anew = await startApplication(database);
      await sleepFor(330);
      return anew;
    },
    stored: { snored: FIRST_SNORES },
  },
];

test.each(nights)(
  'stores a night when $when',
  async ({ bedtime = '2026-02-01T23:00:05+02:00', ...night }) => {
    startNightSimulation(bedtime);
    const start = Date.now();
    const database = openTestDatabase();
    const evening = await startApplication(database);
    sleeper(evening, night);
    await evening.goodNight();
    const wholeNight = () => sleepFor(480).then(() => evening);
    const morning = await (night.run ?? wholeNight)(evening, database);
    await morning.getUp();

    expect(await storedNight(morning.store, start)).toEqual({
      date: '2026-02-02',
      inBed: 480,
      measured: 480,
      problem: null,
      snored: [...FIRST_SNORES, ...SECOND_SNORES],
      audio: 'complete',
      recordings: [0],
      ...night.stored,
    });
    expect(await morning.store.all('app_meta')).toMatchObject([{ key: 'schemaVersion' }]);
  },
);

/** Lets the write number `failing` fail, and with `forGood` all after it. Returns the repair. */
function failAtWrite(database: Database, failing: number, forGood: boolean) {
  let writes = 0;
  const unlessFailing = async () => {
    writes += 1;
    if (writes === failing || (forGood && writes > failing)) throw new Error('The disk is full');
  };
  const { run, batch } = database;
  database.run = (...args) => unlessFailing().then(() => run(...args));
  database.batch = (...args) => unlessFailing().then(() => batch(...args));
  return () => {
    Object.assign(database, { run, batch });
    return writes >= failing;
  };
}

test.each([
  { what: 'any single write fails and the finish is repeated', isKilled: false },
  { what: 'the application is killed at any write and opened again', isKilled: true },
])('stores the whole night when $what', async ({ isKilled }) => {
  let hasFailed = true;
  let failing = 0;
  while (hasFailed) {
    failing += 1;
    startNightSimulation('2026-02-01T23:00:05+02:00');
    const start = Date.now();
    const database = openTestDatabase();
    let app = await startApplication(database);
    sleeper(app);
    await app.goodNight();
    await sleepFor(90);
    const repair = failAtWrite(database, failing, isKilled);
    await app.getUp().catch(() => undefined);
    hasFailed = repair();
    if (isKilled) app = await startApplication(database);
    await app.getUp();

    expect({ failing, ...(await storedNight(app.store, start)) }).toEqual({
      failing,
      date: '2026-02-02',
      inBed: 90,
      measured: 90,
      problem: null,
      snored: FIRST_SNORES,
      audio: 'complete',
      recordings: [0],
    });
    endNightSimulation();
  }
  expect(failing).toBeGreaterThan(4);
});
