import { z } from 'zod';
import { onReset, persistentState } from './persistent-state';

/**
 * Timers from this delay on follow the phone's clock, and end sooner while it runs fast. Shorter ones
 * wait for the server or for input, which take as long as ever.
 */
const FIRST_SCALED_DELAY_MS = 30_000;

/**
 * The longest step between two readings of a fast clock. On a busy machine, the clock could otherwise
 * skip the whole time during which an alarm rings.
 */
const MAX_STEP_MS = 300_000;

// The real ones, which are replaced below.
const { Date: RealDate, setTimeout, setInterval, clearTimeout } = globalThis;

/** The difference to the real clock in ms. It survives a reload. */
const offset = persistentState('clock', z.number(), 0);

let speed = 1;
/** The last reading, in real time and in the phone's time. */
let readAt = RealDate.now();
let phoneTime = readAt + offset.get();

function now(): number {
  const real = RealDate.now();
  const passed = (real - readAt) * speed;
  phoneTime += speed > 1 ? Math.min(passed, MAX_STEP_MS) : passed;
  readAt = real;
  return Math.floor(phoneTime);
}

let passedMs = 0;
let passedAt = performance.now();

/** The time since the page has loaded, at the clock's speed. Setting the clock does not change it. */
export const monotonicTime = (): number => {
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

type Timer = { run(): void; ms: number; dueAt: number; repeats: boolean; handle?: unknown };

/** By the handle that `setTimeout` has returned; a change of speed replaces the real one. */
const timers = new Map<unknown, Timer>();

function start(timer: Timer) {
  const { run, ms, dueAt, repeats } = timer;
  timer.handle = repeats
    ? setInterval(run, ms / speed)
    : setTimeout(run, Math.max(0, dueAt - now()) / speed);
}

const clear = (handle: unknown) => clearTimeout(handle as number);

type Callback = (...args: unknown[]) => void;

/** Makes the replacements of `setTimeout` and `setInterval`. */
const createSetTimer =
  (repeats: boolean) =>
  (callback: Callback, ms = 0, ...args: unknown[]) => {
    if (ms < FIRST_SCALED_DELAY_MS) {
      return (repeats ? setInterval : setTimeout)(callback, ms, ...args);
    }
    const run = () => {
      // MAX_STEP_MS may have kept the clock behind the real timer.
      if (!repeats && now() < timer.dueAt) return start(timer);
      if (!repeats) timers.delete(handle);
      callback(...args);
    };
    const timer: Timer = { run, ms, dueAt: now() + ms, repeats };
    start(timer);
    const { handle } = timer;
    timers.set(handle, timer);
    return handle;
  };

function clearTimer(handle?: unknown) {
  clear(timers.get(handle)?.handle ?? handle);
  timers.delete(handle);
}

function change(newOffset: number, newSpeed: number) {
  // Adds the time until now at the old speed.
  monotonicTime();
  readAt = RealDate.now();
  phoneTime = readAt + newOffset;
  speed = newSpeed;
  offset.set(newOffset);
  globalThis.Date = PhoneDate;
  for (const timer of timers.values()) {
    clear(timer.handle);
    start(timer);
  }
}

const currentOffset = () => now() - RealDate.now();

if (offset.get() !== 0) globalThis.Date = PhoneDate;

/** Makes the page's timers follow the phone's clock. Call it before any other code starts a timer. */
export function followPhoneClock() {
  Object.assign(globalThis, {
    setTimeout: createSetTimer(false),
    setInterval: createSetTimer(true),
    clearTimeout: clearTimer,
    clearInterval: clearTimer,
  });
  window.addEventListener('pagehide', () => {
    if (speed !== 1) offset.set(currentOffset());
  });
}

/** The phone's clock. It can be set, and run faster than the real one. */
export const clock = {
  now,
  speed: () => speed,
  isReal: () => speed === 1 && offset.get() === 0,
  set: (moment: Date) => change(moment.getTime() - RealDate.now(), speed),
  run: (newSpeed: number) => change(currentOffset(), newSpeed),
  backToReal: () => change(0, 1),
};

onReset(() => {
  for (const handle of [...timers.keys()]) clearTimer(handle);
  readAt = RealDate.now();
  phoneTime = readAt;
  speed = 1;
  if (globalThis.Date === PhoneDate) globalThis.Date = RealDate;
});
