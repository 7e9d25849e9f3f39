import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { epochStart } from '../measure/activity-epochs';
import type { AlarmSound } from './alarm-sounds';

const DAY_MINUTES = 1440;

export const DEFAULT_ALARM = {
  enabled: false,
  wakeTime: '07:00',
  windowMinutes: 30,
  sound: 'pulse' satisfies AlarmSound,
  fadeInSeconds: 15,
};

/** The volume at which a fade-in starts. */
const ALARM_MIN_VOLUME = 0.08;

/** Minutes since midnight, or null if the text is no time of day. */
export function parseTimeOfDay(text: string): number | null {
  const parts = /^(\d{1,2}):(\d{2})$/.exec(text.trim());
  const hours = Number(parts?.[1]);
  const minutes = Number(parts?.[2]);
  return hours <= 23 && minutes <= 59 ? hours * 60 + minutes : null;
}

/** An alarm that is overdue by more than this, in ms, doesn't ring any more. */
export const LONGEST_ALARM_DELAY_MS = HOUR_MS;

/** The smart alarm rings at a suitable moment in this window, and at its end at the latest; in ms. */
export type AlarmWindow = { earliestT: number; latestT: number };

/**
 * The window of the alarm's next ring. `clockMinuteOf` gives the minute of the day in the time zone of
 * the alarm, so that the window is right when daylight-saving time begins or ends before the morning.
 */
export function alarmWindowFor(
  alarm: { wakeTime: string; windowMinutes: number },
  now: number,
  clockMinuteOf: (instant: Date) => number,
): AlarmWindow | null {
  const target = parseTimeOfDay(alarm.wakeTime);
  if (target === null) return null;
  const ahead = target - clockMinuteOf(new Date(now));
  const candidate = epochStart(now) + (ahead > 0 ? ahead : ahead + DAY_MINUTES) * MINUTE_MS;
  let drift = clockMinuteOf(new Date(candidate)) - target;
  if (drift > DAY_MINUTES / 2) drift -= DAY_MINUTES;
  if (drift < -DAY_MINUTES / 2) drift += DAY_MINUTES;
  const latestT = candidate - drift * MINUTE_MS;
  return { earliestT: latestT - Math.max(0, alarm.windowMinutes) * MINUTE_MS, latestT };
}

export function alarmVolumeAt(elapsedSeconds: number, fadeInSeconds: number): number {
  if (fadeInSeconds <= 0) return 1;
  const risen = Math.min(1, Math.max(0, elapsedSeconds / fadeInSeconds));
  return ALARM_MIN_VOLUME + (1 - ALARM_MIN_VOLUME) * risen;
}
