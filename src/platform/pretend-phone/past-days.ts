import { clock } from './clock';

/** Creates events for each of the last 30 days. `at` gives the instant of an hour on that day. */
export function pastDays<Event>(eventsOf: (at: (hour: number) => number, day: number) => Event[]) {
  return Array.from({ length: 30 }, (_, index) => {
    const midnight = new Date(clock.now());
    midnight.setHours(0, 0, 0, 0);
    midnight.setDate(midnight.getDate() + index - 29);
    return eventsOf((hour) => new Date(midnight).setHours(hour), midnight.getDate());
  }).flat();
}
