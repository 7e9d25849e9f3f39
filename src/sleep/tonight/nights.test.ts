import { afterEach, expect, test } from 'vitest';
import type { Database } from '@/platform/database/types';
import { openTestDatabase } from '@/testing/database';
import {
  type Application,
  endNightSimulation,
  sleep,
  startApplication,
  startNightSimulation,
} from '@/testing/night-simulation';
import { assessStoredNight } from '../measure/stored-night-assessment';
import { toSleepNight } from '../stored-night';

afterEach(endNightSimulation);

const MINUTE_MS = 60_000;

/** Turns over while falling asleep and now and then later, and snores after one hour and after four. */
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

/** What the record tells of the night, in minutes since bedtime. */
async function told(store: Application['store'], bedtime: number) {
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

const FIRST = [60, 61, 62, 63, 64];
const SECOND = [240, 241, 242, 243, 244];

/** Gets up early in the last of so many minutes: a slow machine takes the rest of it. */
const sleepFor = (minutes: number) => sleep(minutes - 0.9);

type Night = {
  night: string;
  bedtime?: string;
  turns?: boolean;
  /** Eight hours without anything unusual, when left out. */
  live?: (evening: Application, database: Database) => Promise<Application>;
  tells: object;
};

const nights: Night[] = [
  { night: 'a good night', tells: {} },
  {
    night: 'a night that the phone interrupted for half an hour',
    async live(app) {
      await sleep(100);
      await app.phone.motionSessions.pauseAsync();
      await sleep(30);
      await app.reopen();
      await sleepFor(350);
      return app;
    },
    tells: { problem: 'gaps', measured: 452, recordings: [0, 130] },
  },
  {
    night: 'a night with the phone on the table',
    turns: false,
    tells: { problem: 'no-motion' },
  },
  {
    night: 'a night of seven hours whose clock says eight',
    bedtime: '2026-03-26T23:00:05+02:00',
    live: async (app) => {
      await sleepFor(420);
      return app;
    },
    tells: { date: '2026-03-27', inBed: 420, measured: 420 },
  },
  {
    night: 'a night of nine hours whose clock says eight',
    bedtime: '2026-10-24T23:00:05+03:00',
    live: async (app) => {
      await sleepFor(540);
      return app;
    },
    tells: { date: '2026-10-25', inBed: 540, measured: 540 },
  },
  {
    night: 'a night whose recording somebody ended and began again',
    async live(app) {
      await sleep(150);
      app.phone.sound.interrupt();
      await sleep(20);
      await app.reopen();
      await sleepFor(310);
      return app;
    },
    tells: { recordings: [0, 170] },
  },
  {
    night: 'a night in which the application was killed, and opened later',
    async live(_, database) {
      await sleep(150);
      const anew = await startApplication(database);
      await sleep(30);
      await anew.reopen();
      await sleepFor(300);
      return anew;
    },
    tells: { recordings: [0, 180] },
  },
  {
    night: 'a night in which the application was killed, and opened in the morning',
    async live(_, database) {
      await sleep(150);
      const anew = await startApplication(database);
      await sleepFor(330);
      return anew;
    },
    tells: { snored: FIRST },
  },
];

test.each(nights)('$night', async ({ bedtime = '2026-02-01T23:00:05+02:00', ...night }) => {
  startNightSimulation(bedtime);
  const start = Date.now();
  const database = openTestDatabase();
  const evening = await startApplication(database);
  sleeper(evening, night);
  await evening.goodNight();
  const wholeNight = () => sleepFor(480).then(() => evening);
  const morning = await (night.live ?? wholeNight)(evening, database);
  await morning.getUp();

  expect(await told(morning.store, start)).toEqual({
    date: '2026-02-02',
    inBed: 480,
    measured: 480,
    problem: null,
    snored: [...FIRST, ...SECOND],
    audio: 'complete',
    recordings: [0],
    ...night.tells,
  });
  expect(await morning.store.all('app_meta')).toMatchObject([{ key: 'schemaVersion' }]);
});

/** From then on one write fails, or that one and all after it. */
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
  { what: 'a write fails, and somebody presses again', isKilled: false },
  { what: 'the application is killed, and opened again', isKilled: true },
])('a night is whole when $what at any moment while it is finished', async ({ isKilled }) => {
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

    expect({ failing, ...(await told(app.store, start)) }).toEqual({
      failing,
      date: '2026-02-02',
      inBed: 90,
      measured: 90,
      problem: null,
      snored: FIRST,
      audio: 'complete',
      recordings: [0],
    });
    endNightSimulation();
  }
  expect(failing).toBeGreaterThan(4);
});
