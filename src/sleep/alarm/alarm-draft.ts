import { inWeekOrder } from '@/store/days';
import { alarmChoices, DEFAULT_SLEEP_ALARM, MAX_ALARMS, type SleepAlarm } from './sleep-alarms';

/** An alarm that is being edited. It takes effect when it is committed. */
export type AlarmDraft = { ownerId: string; isNew: boolean; alarm: SleepAlarm };

export function beginAlarmDraft(ownerId: string, alarm: SleepAlarm, isNew = false): AlarmDraft {
  return { ownerId, isNew, alarm: { ...alarm, weekdays: [...alarm.weekdays] } };
}

export function beginNewAlarm(ownerId: string): AlarmDraft {
  const id = `alarm-${Date.now()}-${Math.random().toString(36).slice(2, 7)}`;
  return beginAlarmDraft(ownerId, { ...DEFAULT_SLEEP_ALARM, id, enabled: true }, true);
}

/** The saved list with the draft applied, or null if the draft can't be saved. */
export function commitAlarmDraft(
  saved: readonly SleepAlarm[],
  { ownerId, isNew, alarm }: AlarmDraft,
  forOwnerId: string,
): SleepAlarm[] | null {
  if (ownerId !== forOwnerId || !alarmChoices.safeParse(alarm).success) return null;
  const committed = { ...alarm, weekdays: inWeekOrder(alarm.weekdays) };
  const isSaved = saved.some(({ id }) => id === alarm.id);
  if (isNew) return isSaved || saved.length >= MAX_ALARMS ? null : [...saved, committed];
  return isSaved ? saved.map((one) => (one.id === alarm.id ? committed : one)) : null;
}

export function alarmDaysMatch(days: readonly number[], others: readonly number[]): boolean {
  return days.length === others.length && others.every((day) => days.includes(day));
}
