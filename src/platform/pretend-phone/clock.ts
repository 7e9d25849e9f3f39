import { z } from 'zod';
import { onReset, persistentState } from './persistent-state';

/** Shorter timers wait for something real, such as a response, and follow the real clock. */
const LONG_TIMER_MS = 30_000;

// The real ones, which are replaced below.
const { Date: RealDate, setTimeout, setInterval, clearTimeout } = globalThis;

/** The difference to the real clock in ms. It survives a reload. */
const offset = persistentState('clock', z.number(), 0);

const now = () => RealDate.now() + offset.get();

const PhoneDate = new Proxy(RealDate, {
  construct: (target, args, newTarget) =>
    Reflect.construct(target, args.length > 0 ? args : [now()], newTarget),
  apply: (target) => new target(now()).toString(),
  get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
});

if (offset.get() !== 0) globalThis.Date = PhoneDate;

type LongTimer = { fire(): void; dueAt: number; repeats: boolean; handle?: unknown };

/** By the handle that the application knows. */
const longTimers = new Map<unknown, LongTimer>();

function arm(timer: LongTimer) {
  timer.handle = setTimeout(timer.fire, Math.max(0, timer.dueAt - now()));
}

const clear = (handle: unknown) => clearTimeout(handle as number);

type Callback = (...args: unknown[]) => void;

const startTimer =
  (repeats: boolean, startShort: (run: Callback, ms: number, ...args: unknown[]) => unknown) =>
  (run: Callback, ms = 0, ...args: unknown[]) => {
    if (ms < LONG_TIMER_MS) return startShort(run, ms, ...args);
    const fire = () => {
      // The clock may have been set back, or be a little behind the browser's timers.
      if (now() < timer.dueAt) return arm(timer);
      if (repeats) {
        timer.dueAt = now() + ms;
        arm(timer);
      } else {
        longTimers.delete(known);
      }
      run(...args);
    };
    const timer: LongTimer = { fire, dueAt: now() + ms, repeats };
    arm(timer);
    const known = timer.handle;
    longTimers.set(known, timer);
    return known;
  };

function stopTimer(known?: unknown) {
  clear(longTimers.get(known)?.handle ?? known);
  longTimers.delete(known);
}

/** The page calls this as it starts: from then on its long timers follow the phone's clock. */
export function followPhoneClock() {
  Object.assign(globalThis, {
    setTimeout: startTimer(false, setTimeout),
    setInterval: startTimer(true, setInterval),
    clearTimeout: stopTimer,
    clearInterval: stopTimer,
  });
}

function moveTo(newOffset: number) {
  offset.set(newOffset);
  globalThis.Date = PhoneDate;
  for (const timer of longTimers.values()) {
    clear(timer.handle);
    arm(timer);
  }
}

function set(moment: Date) {
  const newOffset = moment.getTime() - RealDate.now();
  for (const timer of longTimers.values()) {
    if (timer.repeats) timer.dueAt += newOffset - offset.get();
  }
  moveTo(newOffset);
}

/** The phone's clock, which can be set, or moved on as if that much time had passed. */
export const clock = {
  now,
  isReal: () => offset.get() === 0,
  set,
  pass: (ms: number) => moveTo(offset.get() + ms),
  backToReal: () => set(new RealDate()),
};

onReset(() => {
  for (const known of [...longTimers.keys()]) stopTimer(known);
  if (globalThis.Date === PhoneDate) globalThis.Date = RealDate;
});
