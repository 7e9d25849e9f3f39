import { z } from 'zod';
import type { SteadyTime } from '../steady-time/types';
import { keep, onReset } from './keep';

/**
 * Who waits this long waits for the night to pass. Shorter waits are for the machine, which gets no
 * quicker: for an answer of the server, or for a finger.
 */
const LONG_WAIT_MS = 30_000;

/**
 * While the clock runs fast, a busy machine looks at it late. Were the whole time to count, an alarm
 * could begin and end before anybody heard it.
 */
const LONGEST_LEAP_MS = 300_000;

const { Date: RealDate, setTimeout: begin, setInterval: repeat, clearTimeout: end } = globalThis;

/** How far the phone's clock is from the real one, in ms. A reload does not change it. */
const ahead = keep('clock', z.number(), 0);

let speed = 1;
/** When it was looked at last, by the real clock and by its own. */
let seenAt = RealDate.now();
let shown = seenAt + ahead.get();

function now(): number {
  const real = RealDate.now();
  const passed = (real - seenAt) * speed;
  shown += speed > 1 ? Math.min(passed, LONGEST_LEAP_MS) : passed;
  seenAt = real;
  return Math.floor(shown);
}

let passedMs = 0;
let passedAt = performance.now();

/** What has passed since the page began, however the clock was set meanwhile. */
export const steadyTime: SteadyTime = () => {
  const at = performance.now();
  passedMs += (at - passedAt) * speed;
  passedAt = at;
  return passedMs;
};

const PhoneDate = new Proxy(RealDate, {
  construct: (target, args, newTarget) =>
    Reflect.construct(target, args.length > 0 ? args : [now()], newTarget),
  apply: (target) => new target(now()).toString(),
  get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
});

type Wait = { run(): void; ms: number; dueAt: number; repeats: boolean; handle?: unknown };

/** By the handle that its owner knows. */
const waits = new Map<unknown, Wait>();

function arm(wait: Wait) {
  const { run, ms, dueAt, repeats } = wait;
  wait.handle = repeats ? repeat(run, ms / speed) : begin(run, Math.max(0, dueAt - now()) / speed);
}

const disarm = (handle: unknown) => end(handle as number);

type Run = (...args: unknown[]) => void;

const waiting =
  (repeats: boolean) =>
  (run: Run, ms = 0, ...args: unknown[]) => {
    if (ms < LONG_WAIT_MS) return (repeats ? repeat : begin)(run, ms, ...args);
    const finish = () => {
      // The clock may be behind what the machine waited for.
      if (!repeats && now() < wait.dueAt) return arm(wait);
      if (!repeats) waits.delete(known);
      run(...args);
    };
    const wait: Wait = { run: finish, ms, dueAt: now() + ms, repeats };
    arm(wait);
    const known = wait.handle;
    waits.set(known, wait);
    return known;
  };

function stopWaiting(known?: unknown) {
  disarm(waits.get(known)?.handle ?? known);
  waits.delete(known);
}

function change(distance: number, pace: number) {
  // Until now it passed at the pace before.
  steadyTime();
  seenAt = RealDate.now();
  shown = seenAt + distance;
  speed = pace;
  ahead.set(distance);
  globalThis.Date = PhoneDate;
  for (const wait of waits.values()) {
    disarm(wait.handle);
    arm(wait);
  }
}

const distanceNow = () => now() - RealDate.now();

if (ahead.get() !== 0) globalThis.Date = PhoneDate;

/** The page calls this as it starts: from then on whatever waits, waits by the phone's clock. */
export function followPhoneClock() {
  Object.assign(globalThis, {
    setTimeout: waiting(false),
    setInterval: waiting(true),
    clearTimeout: stopWaiting,
    clearInterval: stopWaiting,
  });
  window.addEventListener('pagehide', () => {
    if (speed !== 1) ahead.set(distanceNow());
  });
}

/** The phone's clock, which can be set, and run faster than the real one. */
export const clock = {
  now,
  speed: () => speed,
  isReal: () => speed === 1 && ahead.get() === 0,
  set: (moment: Date) => change(moment.getTime() - RealDate.now(), speed),
  run: (pace: number) => change(distanceNow(), pace),
  backToReal: () => change(0, 1),
};

onReset(() => {
  for (const known of [...waits.keys()]) stopWaiting(known);
  seenAt = RealDate.now();
  shown = seenAt;
  speed = 1;
  if (globalThis.Date === PhoneDate) globalThis.Date = RealDate;
});
