import { hashText } from '@/store/content-hash';
import { rangeDays, startOfZonedDay } from '@/store/days';
import type {
  HealthAdapter,
  HealthSample,
  HealthSource,
  HealthStatus,
  PermissionWord,
  ReadRange,
} from '../types';

const HOUR_MS = 3_600_000;

const DEMO_SOURCE: HealthSource = {
  sourceId: 'ovra.demo.phone',
  kind: 'phone',
  displayName: 'מקור הדגמה: טלפון',
  version: 'demo',
};

/** The first number of Mulberry32, in [0, 1): a day looks the same each time it is read. */
function seeded(text: string): number {
  const state = (hashText(text) + 1831565813) | 0;
  let mixed = Math.imul(state ^ (state >>> 15), state | 1);
  mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
}

/** What is walked in an hour of each day. */
const WALKS = [
  { share: 0.35, hour: 7 },
  { share: 0.4, hour: 12 },
  { share: 0.25, hour: 17 },
];

/** Invented readings, for looking around before there is an account. */
export class DemoHealthAdapter implements HealthAdapter {
  readonly id = 'demo';

  async getStatus(): Promise<HealthStatus> {
    return {
      adapterId: this.id,
      isLiveConnection: false,
      availability: 'demo',
      permissions: 'not-applicable',
      lastSyncAt: new Date().toISOString(),
      noteKey: 'health.status.demo',
    };
  }

  async requestPermissions(): Promise<PermissionWord> {
    return 'not-applicable';
  }

  async readRange({ ownerId, from, to, timeZone }: ReadRange): Promise<HealthSample[]> {
    const receivedAt = new Date().toISOString();
    return rangeDays(from, to).flatMap((day) => {
      const midnight = startOfZonedDay(day, timeZone).getTime();
      const total = 3200 + Math.floor(seeded(`${ownerId}|steps|${day}`) * 6400);
      return WALKS.map(({ share, hour }, index): HealthSample => {
        const start = midnight + hour * HOUR_MS;
        return {
          id: `demo-steps-${day}-${index}`,
          ownerId,
          metric: 'steps',
          sourceRecordId: `demo-${day}-${index}`,
          source: DEMO_SOURCE,
          startAt: new Date(start).toISOString(),
          endAt: new Date(start + HOUR_MS).toISOString(),
          value: Math.round(total * share),
          unit: 'count',
          receivedAt,
          revision: 1,
        };
      });
    });
  }

  async readStepsWindow(): Promise<null> {
    return null;
  }

  async revoke(): Promise<void> {}
}
