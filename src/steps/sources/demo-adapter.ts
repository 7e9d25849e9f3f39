/*
 * Makes up readings that look plausible and need no storage. For each day of a range, `seeded`
 * turns owner, metric and day into a fraction, `readingsOf` scales it to amounts with offsets from
 * midnight, and `readRange` places them in the given time zone. Since nothing random or remembered
 * is involved, the same request gives the same values and ids; only the time of receipt differs.
 */
import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { hashText } from '@/store/content-hash';
import { type DateKey, rangeDays, startOfZonedDay } from '@/store/days';
import type {
  HealthAdapter,
  HealthMetric,
  HealthSample,
  HealthSource,
  HealthStatus,
  PermissionWord,
  ReadRange,
} from '../types';

const DEMO_SOURCE: HealthSource = {
  sourceId: 'ovra.demo.phone',
  kind: 'phone',
  displayName: 'מקור הדגמה: טלפון',
  version: 'demo',
};

/** The first number of Mulberry32, in [0, 1), so that a day has the same readings each time. */
function seeded(text: string): number {
  // `| 0` and `Math.imul` keep the arithmetic in 32 bits; plain multiplication would lose low bits
  // to rounding and change the sequence.
  const state = (hashText(text) + 1831565813) | 0;
  let mixed = Math.imul(state ^ (state >>> 15), state | 1);
  mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
}

/** `startMs` counts from midnight; it is negative on the evening before. */
type Reading = { key: string; startMs: number; lengthMs: number; value: number; unit: string };

/**
 * The shares add up to 1, so the three walks together make the day's total, apart from rounding.
 */
const walks = [
  { share: 0.35, hour: 7 },
  { share: 0.4, hour: 12 },
  { share: 0.25, hour: 17 },
];

function readingsOf(metric: HealthMetric, day: DateKey, chance: number): Reading[] {
  if (metric === 'steps') {
    // From 3200 to 9599 steps. A chance of 0.5 gives 6400, split into 2240, 2560 and 1600.
    const total = 3200 + Math.floor(chance * 6400);
    return walks.map(({ share, hour }, index) => ({
      key: `${day}-${index}`,
      startMs: hour * HOUR_MS,
      lengthMs: HOUR_MS,
      value: Math.round(total * share),
      unit: 'count',
    }));
  }
  const inMinutes = (key: string, startMs: number, value: number): Reading[] => [
    { key, startMs, lengthMs: value * MINUTE_MS, value, unit: 'min' },
  ];
  if (metric === 'sleepMinutes') {
    // Starts at 22:30 the evening before and lasts 360 to 509 minutes. The sleep belongs to the
    // day of waking, so its start lies outside that day.
    return inMinutes(`sleep-${day}`, -1.5 * HOUR_MS, 360 + Math.floor(chance * 150));
  }
  if (metric === 'activeMinutes') {
    return inMinutes(`active-${day}`, 17 * HOUR_MS, 15 + Math.floor(chance * 45));
  }
  return [];
}

/** Invented readings for the demo profile, which is shown before there is an account. */
export class DemoHealthAdapter implements HealthAdapter {
  readonly id = 'demo';

  async getStatus(): Promise<HealthStatus> {
    return {
      adapterId: this.id,
      isLiveConnection: false,
      availability: 'demo',
      permissions: 'not-applicable',
      grantedMetrics: ['steps', 'activeMinutes', 'sleepMinutes'],
      lastSyncAt: new Date().toISOString(),
      noteKey: 'health.status.demo',
    };
  }

  async requestPermissions(): Promise<PermissionWord> {
    return 'not-applicable';
  }

  async readRange({ ownerId, metric, from, to, timeZone }: ReadRange): Promise<HealthSample[]> {
    const receivedAt = new Date().toISOString();
    return rangeDays(from, to).flatMap((day) => {
      const midnight = startOfZonedDay(day, timeZone).getTime();
      // The metric is part of the seed, so that a day with many steps doesn't also get long sleep
      // and much activity.
      const readings = readingsOf(metric, day, seeded(`${ownerId}|${metric}|${day}`));
      return readings.map(({ key, startMs, lengthMs, value, unit }) => ({
        id: metric === 'steps' ? `demo-steps-${key}` : `demo-${key}`,
        ownerId,
        metric,
        sourceRecordId: `demo-${key}`,
        source: DEMO_SOURCE,
        startAt: new Date(midnight + startMs).toISOString(),
        endAt: new Date(midnight + startMs + lengthMs).toISOString(),
        value,
        unit,
        receivedAt,
        revision: 1,
      }));
    });
  }

  async readStepsWindow(): Promise<null> {
    return null;
  }

  async revoke(): Promise<void> {}
}
