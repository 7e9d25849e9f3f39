import { TurboModuleRegistry } from 'react-native';
import { z } from 'zod';
import type {
  HealthConnect,
  HealthConnectClient,
  HealthPeriod,
  HealthPermission,
  HealthRecord,
  HealthRecordType,
} from './types';

type Library = typeof import('react-native-health-connect');

const recordTypes: readonly HealthRecordType[] = [
  'Steps',
  'ExerciseSession',
  'Distance',
  'ActiveCaloriesBurned',
  'SleepSession',
];
const permissions: readonly HealthPermission[] = [...recordTypes, 'BackgroundAccessPermission'];

/**
 * Android applies a revocation only when the application closes. Until then this flag keeps it from
 * reading.
 */
let revoked = false;

const between = ({ start, end }: HealthPeriod) => ({
  operator: 'between' as const,
  startTime: start.toISOString(),
  endTime: end.toISOString(),
});

const readable = (granted: readonly { accessType: string; recordType: string }[]) =>
  permissions.filter((permission) =>
    granted.some(
      ({ accessType, recordType }) => accessType === 'read' && recordType === permission,
    ),
  );

// The library leaves out zero milliseconds. With one format, instants can be compared as strings.
const instant = z.string().transform((text) => new Date(text).toISOString());

const record = z
  .object({
    metadata: z.object({
      id: z.string().optional(),
      dataOrigin: z.string().optional(),
      clientRecordVersion: z.number().optional(),
    }),
    startTime: instant.optional(),
    endTime: instant.optional(),
    count: z.number().optional(),
    distance: z.object({ inMeters: z.number() }).optional(),
    energy: z.object({ inKilocalories: z.number() }).optional(),
  })
  .transform(
    ({ metadata, startTime, endTime, count, distance, energy }): HealthRecord => ({
      id: metadata.id ?? null,
      origin: metadata.dataOrigin ?? null,
      version: metadata.clientRecordVersion ?? null,
      startAt: startTime ?? null,
      endAt: endTime ?? null,
      amount: count ?? distance?.inMeters ?? energy?.inKilocalories ?? null,
    }),
  );

function clientOf(library: Library): HealthConnectClient {
  async function ready(): Promise<Library> {
    await library.initialize();
    return library;
  }
  async function connected(): Promise<Library> {
    if (revoked) throw new Error('The access to Health Connect was revoked');
    return ready();
  }

  return {
    isInstalled: async () =>
      (await library.getSdkStatus()) === library.SdkAvailabilityStatus.SDK_AVAILABLE,
    async grantedPermissions() {
      const granted = await (await ready()).getGrantedPermissions();
      return revoked ? [] : readable(granted);
    },
    async requestPermissions(types) {
      const wanted = types.map((recordType) => ({ accessType: 'read' as const, recordType }));
      const granted = readable(await (await ready()).requestPermission(wanted));
      if (granted.length > 0) revoked = false;
      return granted;
    },
    async countSteps(period) {
      const { COUNT_TOTAL, dataOrigins } = await (await connected()).aggregateRecord({
        recordType: 'Steps',
        timeRangeFilter: between(period),
      });
      // The library turns a missing total into 0.
      return { count: dataOrigins.length > 0 ? COUNT_TOTAL : null };
    },
    // One call for all days: Android limits their number.
    async countStepsByDay(period) {
      const days = await (await connected()).aggregateGroupByPeriod({
        recordType: 'Steps',
        timeRangeFilter: between(period),
        timeRangeSlicer: { period: 'DAYS', length: 1 },
      });
      return days.map(({ startTime, result: { COUNT_TOTAL, dataOrigins } }) => ({
        // A local time without a zone, such as "2026-03-10T00:00".
        date: startTime.slice(0, 10),
        count: COUNT_TOTAL,
        origins: dataOrigins,
      }));
    },
    async readRecords(type, period, page) {
      const { records, pageToken } = await (await connected()).readRecords(type, {
        timeRangeFilter: between(period),
        ...(page ? { pageToken: page } : {}),
      });
      return { records: z.array(record).parse(records), nextPage: pageToken };
    },
    async revokePermissions() {
      await (await ready()).revokeAllPermissions();
      revoked = true;
    },
  };
}

export const healthConnect: HealthConnect = {
  async load() {
    // Without the native module the library loads all the same, and fails at the first call.
    if (!TurboModuleRegistry.get('HealthConnect')) return null;
    return clientOf(await import('react-native-health-connect'));
  },
};
