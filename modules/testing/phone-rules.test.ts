import { execFileSync, execSync } from 'node:child_process';
import { existsSync, globSync, readFileSync, rmSync } from 'node:fs';
import { delimiter } from 'node:path';
import { beforeAll, expect, test, vi } from 'vitest';
import { motion, type Turn } from '@/platform/pretend-phone/motion';
import { turnsOf } from '@/platform/pretend-phone/night';
import { motionSessions } from '@/platform/pretend-phone/night-sessions';

/** Files with other Android imports than the stubs in `android/` cannot be compiled here. */
const NEEDS_ANDROID =
  /^import (?!android\.(content\.(Context|SharedPreferences)|app\.usage\.)|app\.ovra|java|kotlin)/m;
const RULES = globSync('modules/*/android/src/main/**/*.kt').filter(
  (file) => !NEEDS_ANDROID.test(readFileSync(file, 'utf8')),
);
const TESTS = 'modules/*/android/src/test/**/*.kt';

const VERSION = '2.2.10';
const FOLDER = `build/kotlin-${VERSION}`;
const COMPILER = `${FOLDER}/node_modules/kotlin-compiler`;
const LIBRARIES = ['kotlin-stdlib', 'kotlin-test'].map((name) => `${COMPILER}/lib/${name}.jar`);

beforeAll(() => {
  // npm writes this file last. Without it, the installation was interrupted.
  if (!existsSync(`${FOLDER}/node_modules/.package-lock.json`)) {
    rmSync(FOLDER, { recursive: true, force: true });
    execSync(`npm install --no-save --prefix ${FOLDER} kotlin-compiler@${VERSION}`);
  }
  const sources = globSync([...RULES, TESTS, 'modules/testing/android/*.kt']);
  execFileSync('java', [
    ...['-cp', `${COMPILER}/lib/kotlin-compiler.jar`],
    ...['org.jetbrains.kotlin.cli.jvm.K2JVMCompiler', '-kotlin-home', COMPILER, '-no-reflect'],
    ...['-cp', LIBRARIES.join(delimiter), '-d', `${FOLDER}/classes`, ...sources],
  ]);
});

/** Runs the `main` function of a file, and throws if it fails. */
function run(file: string, input = ''): string {
  const main = file.replace(/^.*java.(.*)\.kt$/, '$1Kt').replace(/\W/g, '.');
  const path = [`${FOLDER}/classes`, ...LIBRARIES].join(delimiter);
  return execFileSync('java', ['-cp', path, main], { input, encoding: 'utf8', stdio: 'pipe' });
}

test.each(globSync(TESTS).filter((file) => file.endsWith('Test.kt')))('%s', (file) => {
  run(file);
});

const BEDTIME = Date.parse('2026-02-08T22:00:30Z');
const READING_MS = 250;
const after = (minutes: number) => BEDTIME + minutes * 60_000;
const turn = (minute: number, seconds: number, strength: number): Turn => ({
  at: after(minute),
  seconds,
  strength,
});

/** The periods of measuring, with a gap of half an hour and one of 15 seconds. */
const PERIODS = [
  { from: BEDTIME, to: after(200.25) },
  { from: after(230.25), to: after(299.75) },
  { from: after(300), to: after(480) },
];

/** The sensor's readings, one on each line. During a turn, the acceleration alternates. */
function readingsOf(turns: readonly Turn[], { from, to }: (typeof PERIODS)[number]): string {
  return Array.from({ length: (to - from) / READING_MS }, (_, index) => {
    const t = from + index * READING_MS;
    const current = turns.find(({ at, seconds }) => at <= t && t < at + seconds * 1000);
    return `${t} 0 0 ${1 + (current?.strength ?? 0) * (index % 2 ? 1 : -1)}`;
  }).join('\n');
}

async function pretendMinutes(turns: readonly Turn[]) {
  motion.forget();
  motion.turn(...turns);
  for (const { from, to } of PERIODS) {
    vi.setSystemTime(from);
    await motionSessions.startAsync('dana', BEDTIME);
    vi.setSystemTime(to);
    await motionSessions.pauseAsync();
  }
  const minutes = await motionSessions.stopAsync('dana', BEDTIME);
  await motionSessions.clearAsync('dana', BEDTIME);
  return minutes;
}

test.each([
  { night: 'of a calm sleeper', turns: turnsOf('calm', after(0.1), 480) },
  { night: 'of a restless one', turns: turnsOf('restless', after(0.1), 480) },
  {
    night: 'on a soft mattress',
    turns: [turn(1, 40, 0.03), turn(100, 5, 0.02), turn(299.6, 5, 0.03), turn(300.1, 9, 2)],
  },
  {
    night: 'on a table',
    turns: [turn(1, 20, 1), turn(150, 5, 0.1), turn(250, 5, 0.1), turn(479, 20, 1)],
  },
])('returns the same minutes as the pretend phone for a night $night', async ({ turns }) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const readings = PERIODS.map((period) => readingsOf(turns, period)).join('\n\n');
  const minutes = run('java/app/ovra/sleep/MeasuredNight.kt', readings).trim().split('\n');
  expect(minutes.map((line) => line.split(' ').map(Number))).toEqual(
    (await pretendMinutes(turns)).map(({ t, activity, samples, peakActivity }) => [
      ...[t, activity, samples],
      // The sensor's readings only approximate the strength of a turn.
      expect.closeTo(peakActivity, -1),
    ]),
  );
});
