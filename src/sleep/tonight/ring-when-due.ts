import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { MINUTE_MS } from '@/platform/time-units';
import type { Store } from '@/store/types';
import { getActiveNight } from '../active-night/active-night';
import { LONGEST_ALARM_DELAY_MS } from '../alarm/alarm-times';
import { createActiveNightWakeChecker } from '../alarm/wake-checker';
import type { WakeNote } from '../alarm/wake-moment';
import { LONGEST_NIGHT_MS } from '../measure/activity-epochs';
import { loadNightModule } from '../night-module';
import type { AlarmRinger } from './alarm-ringer';
import type { RunningNight, Tonight } from './tonight';
import { tonightWindow } from './tonight-window';

const CHECKING_MS = 30_000;
/** The native module ends a ring after this. One that still plays when the alarm is due lasts longer. */
const LONGEST_RING_MS = 10 * MINUTE_MS;
/** Timers may fire a little early, when the alarm is not due yet. */
const EARLY_TIMER_MS = 50;

/** Timers rest until this instant, to save battery. */
async function keepScriptAwakeFrom(instant: number | null) {
  const module = await loadNightModule();
  await module
    ?.keepScriptAwakeFromAsync(instant)
    .catch(logFailure('keeping the timers of the night awake'));
}

/**
 * Rings the alarm at a good moment within its window, while the application runs. If it does not, the
 * planned notification rings at the end of the window. An early ring that ended unanswered is repeated
 * then. `onRing` gets null when a snooze is over for too long to ring. Returns a function that stops
 * the checks.
 */
export function ringWhenDue(
  store: Store,
  ringer: AlarmRinger,
  night: RunningNight,
  { ringing, snoozed }: Pick<Tonight, 'ringing' | 'snoozed'>,
  onRing: (note: WakeNote | null) => void,
): () => void {
  const { ownerId, startedAt } = night;
  const planned = tonightWindow(night);
  void keepScriptAwakeFrom((snoozed ? Date.now() : planned?.earliestT) ?? null);
  if (!planned || (ringing && ringer.rangAt() + LONGEST_RING_MS > planned.latestT)) {
    return () => undefined;
  }
  /** Read at each check, since the phone's time zone may change. */
  const windowNow = () => tonightWindow(night) ?? planned;
  const watch = new AbortController();
  const ring = (note: WakeNote) => ringer.ring(night, watch.signal, () => onRing(note));

  const checker = createActiveNightWakeChecker({
    get bounds() {
      const { earliestT, latestT } = windowNow();
      // Setting an alarm within its window moves the phone, which is no sign of waking up.
      const isLate = ringing !== null || night.alarmChosenAt > earliestT;
      return { earliestT: isLate ? latestT : earliestT, latestT };
    },
    now: Date.now,
    async readNight() {
      const active = await getActiveNight(store, ownerId);
      return active?.startedAt === startedAt ? active : null;
    },
    answered: () => ringer.answered(night),
    wake: ({ noteKey }) => ring(noteKey),
  });

  let isSnoozeOver = false;
  async function checkSnooze({ until, note }: NonNullable<Tonight['snoozed']>) {
    if (isSnoozeOver || Date.now() < until) return;
    isSnoozeOver = true;
    if (Date.now() > Math.max(until, windowNow().latestT) + LONGEST_ALARM_DELAY_MS) onRing(null);
    else await ring(note);
  }
  const check = () => {
    // A later alarm is the next day's: opening the application ends the night and its card.
    if (Date.now() > startedAt + LONGEST_NIGHT_MS) return;
    const checked = snoozed ? checkSnooze(snoozed) : checker.check();
    checked.catch(logFailure('checking whether to ring'));
  };
  const stopListening = nowAndOnReturn(check);
  const checking = setInterval(check, CHECKING_MS);
  // The phone rings by itself at that moment: show the button that stops it.
  const untilLast = (snoozed?.until ?? planned.latestT) - Date.now();
  const lastCheck = untilLast > 0 ? setTimeout(check, untilLast + EARLY_TIMER_MS) : undefined;
  return () => {
    watch.abort();
    checker.cancel();
    clearInterval(checking);
    clearTimeout(lastCheck);
    stopListening();
  };
}
