/*
 * Tests the Health Connect adapter against a fake client, from status and permissions to daily
 * totals, paged records and short windows. Before each test the client is reset to the plain case:
 * it loads, is installed and has the permission for steps. A test then changes only the answers it
 * is about, and most create a new adapter because the adapter remembers refusals and the last
 * sync.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { healthConnect } from '@/platform/health-connect';
import type { HealthConnectClient, HealthPermission } from '@/platform/health-connect/types';
import { HealthConnectAdapter } from './health-connect-adapter';

const granted = vi.fn(async (): Promise<HealthPermission[]> => ['Steps']);
/**
 * Requesting has a mock of its own, so a test can refuse a request separately from the list of
 * granted permissions.
 */
const client = {
  isInstalled: vi.fn(async () => true),
  grantedPermissions: granted,
  requestPermissions: vi.fn(granted),
  countSteps: vi.fn<HealthConnectClient['countSteps']>(),
  countStepsByDay: vi.fn<HealthConnectClient['countStepsByDay']>(),
  readRecords: vi.fn<HealthConnectClient['readRecords']>(),
  revokePermissions: vi.fn(async () => undefined),
} satisfies HealthConnectClient;

const jerusalem = { ownerId: 'dana', timeZone: 'Asia/Jerusalem' };

beforeEach(() => {
  vi.resetAllMocks();
  // The defaults have to follow the reset, which would otherwise wipe them out.
  vi.spyOn(healthConnect, 'load').mockResolvedValue(client);
  client.isInstalled.mockResolvedValue(true);
  granted.mockResolvedValue(['Steps']);
});

// Each case changes one answer of the client. The status lists only the fields that matter, as
// toMatchObject ignores the others.
test.each([
  {
    when: 'the build has no client',
    arrange: () => vi.mocked(healthConnect.load).mockResolvedValue(null),
    status: { availability: 'provider-not-installed', noteKey: 'health.status.moduleMissing' },
  },
  {
    when: 'Health Connect is not installed',
    arrange: () => client.isInstalled.mockResolvedValue(false),
    status: { availability: 'provider-not-installed', noteKey: 'health.status.providerMissing' },
  },
  {
    when: 'the client fails',
    // The rejection must end up in the status; getStatus itself still resolves.
    arrange: () => granted.mockRejectedValue(new Error('busy')),
    status: { availability: 'provider-not-installed', noteKey: 'health.status.error' },
  },
  {
    when: 'no permission is granted',
    arrange: () => granted.mockResolvedValue([]),
    status: { permissions: 'not-requested', noteKey: 'health.status.needsPermission' },
  },
  {
    when: 'steps can be read',
    arrange: () => undefined,
    status: { isLiveConnection: true, permissions: 'granted', grantedMetrics: ['steps'] },
  },
])('reports when $when', async ({ arrange, status }) => {
  arrange();
  expect(await new HealthConnectAdapter().getStatus()).toMatchObject(status);
});

// In both cases the client grants nothing, which alone would read as not-requested. The word
// "denied" has to come from what the adapter remembers.
test('reports a denied permission after a refusal and after disconnecting', async () => {
  granted.mockResolvedValue([]);
  client.requestPermissions.mockResolvedValue([]);
  const refused = new HealthConnectAdapter();
  expect(await refused.requestPermissions(['steps'])).toBe('denied');
  expect(await refused.getStatus()).toMatchObject({ permissions: 'denied' });

  // A new adapter, so that the refusal above can't be the source of the result.
  const disconnected = new HealthConnectAdapter();
  await disconnected.revoke();
  expect(await disconnected.getStatus()).toMatchObject({ permissions: 'denied', lastSyncAt: null });
});

test('disconnecting succeeds when Health Connect is not installed', async () => {
  client.isInstalled.mockResolvedValue(false);
  // Revoking would fail if it were called, so a resolved promise shows that the adapter checks the
  // installation first.
  client.revokePermissions.mockRejectedValue(new Error('not installed'));
  await expect(new HealthConnectAdapter().revoke()).resolves.toBeUndefined();
});

describe('the steps of a range', () => {
  const read = (from: string, to: string) =>
    new HealthConnectAdapter().readRange({ ...jerusalem, metric: 'steps', from, to });

  test('are counted for whole days, also when the clocks change', async () => {
    const origins = ['com.fitbit.FitbitMobile'];
    // The day with a count of 0 must not become a sample, so three days give two samples.
    client.countStepsByDay.mockResolvedValue([
      { date: '2026-03-26', count: 0, origins: [] },
      { date: '2026-03-27', count: 4000.4, origins },
      { date: '2026-03-28', count: 3000, origins },
    ]);

    // Jerusalem is two hours ahead of UTC on 26 March, so that day starts at 22:00 on the 25th. By
    // the end of the 28th it is three hours ahead, and the day ends at 21:00.
    const samples = await read('2026-03-26', '2026-03-28');

    // Android limits the number of calls.
    expect(client.countStepsByDay).toHaveBeenCalledExactlyOnceWith({
      start: new Date('2026-03-25T22:00Z'),
      end: new Date('2026-03-28T21:00Z'),
    });

    // The clocks move on 27 March, which has 23 hours.
    expect(samples.map(({ startAt, endAt }) => [startAt, endAt])).toEqual([
      ['2026-03-26T22:00:00.000Z', '2026-03-27T21:00:00.000Z'],
      ['2026-03-27T21:00:00.000Z', '2026-03-28T21:00:00.000Z'],
    ]);
    // 4000.4 is rounded to 4000, and the revision is one more than the rounded value.
    expect(samples[0]).toMatchObject({ sourceRecordId: '2026-03-27', value: 4000, revision: 4001 });
  });

  // A single known package gets its product name and an unknown one keeps its package name.
  // Several are joined as they are, so Huawei's package isn't translated there. Both names of the
  // phone's own recorder become one.
  test.each([
    { origins: [], name: 'health-connect' },
    { origins: ['com.fitbit.FitbitMobile'], name: 'Fitbit' },
    { origins: ['org.example.watch'], name: 'org.example.watch' },
    { origins: ['com.huawei.health', 'org.example'], name: 'com.huawei.health + org.example' },
    {
      origins: ['android', 'com.android.healthconnect.phone.steps'],
      name: he.health.androidRecorderSource,
    },
    {
      origins: ['android', 'org.example'],
      name: `${he.health.androidRecorderSource} + org.example`,
    },
  ])('have the source name "$name"', async ({ origins, name }) => {
    client.countStepsByDay.mockResolvedValue([{ date: '2026-03-01', count: 1, origins }]);
    const [sample] = await read('2026-03-01', '2026-03-01');
    expect(sample?.source).toMatchObject({ displayName: name, kind: 'app' });
  });

  // The same rejection that getStatus turns into a note has to reach the caller here: an empty
  // list would look like days without steps.
  test('fail when the permissions cannot be read', async () => {
    granted.mockRejectedValue(new Error('busy'));
    await expect(read('2026-03-01', '2026-03-01')).rejects.toThrow('busy');
  });
});

test('returns no samples without the permission', async () => {
  granted.mockResolvedValue([]);
  // Counting would fail, so the empty result also shows that the client wasn't asked for steps.
  client.countStepsByDay.mockRejectedValue(new Error('not allowed'));
  const adapter = new HealthConnectAdapter();
  const range = { ...jerusalem, metric: 'steps', from: '2026-03-01', to: '2026-03-01' } as const;
  expect(await adapter.readRange(range)).toEqual([]);
  // A read that was skipped for lack of permission must not look like a sync.
  expect((await adapter.getStatus()).lastSyncAt).toBeNull();
});

test('reads sessions without an amount as 0, and stops after 20 pages', async () => {
  granted.mockResolvedValue(['SleepSession']);
  const session = { id: 'night', origin: null, version: null, amount: null };
  // Each page names a different next page, so only the page limit ends the loop. With one record
  // on a page, 20 pages give 20 samples.
  client.readRecords.mockImplementation(async (_type, _period, page = '0') => ({
    records: [
      { ...session, startAt: '2026-03-01T21:00:00.000Z', endAt: '2026-03-02T04:30:00.000Z' },
    ],
    nextPage: String(Number(page) + 1),
  }));

  const samples = await new HealthConnectAdapter().readRange({
    ...jerusalem,
    metric: 'sleepMinutes',
    from: '2026-03-01',
    to: '2026-03-02',
  });

  expect(samples).toHaveLength(20);
  expect(samples[0]).toMatchObject({ value: 0, unit: 'unit', source: { sourceId: 'unknown' } });
});

test('counts only a window that is already over', async () => {
  client.countSteps.mockResolvedValue({ count: 120 });
  const adapter = new HealthConnectAdapter();
  // A negative number gives a time in the future: hoursAgo(-1) is an hour from now.
  const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000);
  const read = (start: Date, end: Date) => adapter.readStepsWindow({ ...jerusalem, start, end });

  // In turn: a window that ends in the future, one that ends before it starts, and one with an
  // invalid start. They are refused before the client is asked.
  expect(await read(hoursAgo(1), hoursAgo(-1))).toBeNull();
  expect(await read(hoursAgo(1), hoursAgo(2))).toBeNull();
  expect(await read(new Date(Number.NaN), hoursAgo(1))).toBeNull();
  expect(client.countSteps).not.toHaveBeenCalled();
  expect(await read(hoursAgo(2), hoursAgo(1))).toBe(120);
});
