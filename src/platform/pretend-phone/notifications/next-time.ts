/** A local time on a weekday, of which 1 is Sunday, or on every day. */
type ClockTime = { hour: number; minute: number; weekday?: number };

/** The next occurrence of a local time. */
export function nextTime({ hour, minute, weekday }: ClockTime, after: Date): Date {
  for (let days = 0; ; days += 1) {
    // A new date for each day, since the hour may not exist on a day when the clocks change.
    const day = new Date(
      after.getFullYear(),
      after.getMonth(),
      after.getDate() + days,
      hour,
      minute,
    );
    if (day > after && (weekday === undefined || day.getDay() + 1 === weekday)) return day;
  }
}
