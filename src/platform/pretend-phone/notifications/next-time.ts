/** A time of the phone's clock; weekday 1 is Sunday, and without one it is every day. */
type ClockTime = { hour: number; minute: number; weekday?: number };

/** The first moment after the given one at which the clock shows this. */
export function nextTime({ hour, minute, weekday }: ClockTime, after: Date): Date {
  for (let days = 0; ; days += 1) {
    // Built anew for each day: a clock change may move the hour of one of them.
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
