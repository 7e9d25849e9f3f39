import { describe, expect, test, vi } from 'vitest';
import type { StepSourceId } from '@/steps/sources/step-sources';
import type { HealthSample, SourceKind } from '@/steps/types';
import { importSamples } from '@/testing/samples';
import { stores } from '@/testing/stores';
import { aggregateDaily } from './daily-steps';
import { addDays, endOfZonedDay, startOfZonedDay } from './days';
import { getDailySteps } from './health-samples';
import { SETTINGS_KEY } from './keys';

const zone = 'Asia/Jerusalem';
const ownerId = 'ada';
const day = '2026-03-01';

function sample(record: string, value: number, more: Partial<HealthSample> = {}): HealthSample {
  return {
    id: record,
    ownerId,
    metric: 'steps',
    sourceRecordId: record,
    source: {
      sourceId: 'health-connect',
      kind: 'app',
      displayName: 'Health Connect',
      version: null,
    },
    startAt: '2026-03-01T08:00:00.000Z',
    endAt: '2026-03-01T09:00:00.000Z',
    value,
    unit: 'count',
    receivedAt: '2026-03-01T10:00:00.000Z',
    revision: 1,
    ...more,
  };
}

const instant = (hour: number) =>
  new Date(startOfZonedDay(day, zone).getTime() + hour * 3_600_000).toISOString();

/** The day's total in Health Connect, as read at the given hour. */
const connect = (value: number, hour = 12, date = day) =>
  sample(date, value, {
    startAt: startOfZonedDay(date, zone).toISOString(),
    endAt: endOfZonedDay(date, zone).toISOString(),
    receivedAt: instant(hour),
    revision: value + 1,
  });

/** A count of the phone's own recorder between two hours of the day. */
const recorded = (from: number, to: number, value: number) =>
  sample(`${zone}:${day}`, value, {
    source: {
      sourceId: 'ovra.android.recording',
      kind: 'phone',
      displayName: 'הטלפון',
      version: '1',
    },
    startAt: instant(from),
    endAt: instant(to),
    receivedAt: instant(to),
    revision: Date.parse(instant(to)),
  });

const newId = (record: string) => `health:["ada","steps","health-connect","${record}"]`;

describe.each(stores)('samples in the $backend store', ({ emptyStore }) => {
  test('keeps the highest revision of a record', async () => {
    const store = await emptyStore();
    await importSamples(store, [sample('a', 100, { revision: 2 })], zone);
    await importSamples(store, [sample('a', 90, { revision: 2 }), sample('a', 80)], zone);
    expect(await store.all('health_sample')).toMatchObject([{ id: newId('a'), value: 100 }]);

    const later = [sample('a', 300, { revision: 4 }), sample('a', 200, { revision: 3 })];
    expect(await importSamples(store, later, zone)).toBe(1);
    expect(await store.all('health_sample')).toMatchObject([{ value: 300, revision: 4 }]);
  });

  test.each([
    { older: { revision: 7 }, incoming: 5, leaves: [[newId('a'), 70]] },
    { older: { revision: 3 }, incoming: 5, leaves: [[newId('a'), 50]] },
    {
      older: { revision: 7, ownerId: 'grace' },
      incoming: 5,
      leaves: [
        ['health-connect:a', 70],
        [newId('a'), 50],
      ],
    },
  ])('a legacy row with $older moves to the new id if it matches', async (row) => {
    const store = await emptyStore();
    await importSamples(store, [sample('a', 70)], zone);
    const [written] = await store.all('health_sample');
    await store.remove('health_sample', newId('a'));
    await store.upsert('health_sample', { ...written, id: 'health-connect:a', ...row.older });

    await importSamples(store, [sample('a', 50, { revision: row.incoming })], zone);
    const rows = await store.all('health_sample');
    expect(rows.map(({ id, value }) => [id, value]).sort()).toEqual(row.leaves);
  });

  test('a failing write stops the import, and keeps the samples before it', async () => {
    const store = await emptyStore();
    await importSamples(store, [sample('b', 1)], zone);
    const change = store.change.bind(store);
    vi.spyOn(store, 'change').mockImplementation(async (changes) => {
      if (JSON.stringify(changes).includes('"value":666')) throw new Error('disk full');
      await change(changes);
    });
    const samples = [sample('a', 10), sample('b', 666, { revision: 2 }), sample('c', 30)];
    await expect(importSamples(store, samples, zone)).rejects.toThrow('disk full');

    const rows = await store.all('health_sample');
    expect(rows.map(({ value }) => value).sort()).toEqual([1, 10]);
    expect(await importSamples(store, [sample('c', 30)], zone)).toBe(1);
  });

  test('refuses to overwrite the row of another record under the same id', async () => {
    const store = await emptyStore();
    await store.upsert('health_sample', { id: newId('b'), ownerId: 'grace', value: 5 });
    const samples = [sample('a', 10), sample('b', 20), sample('c', 30)];
    await expect(importSamples(store, samples, zone)).rejects.toThrow(
      'Health sample identity mismatch',
    );
    const rows = await store.all('health_sample');
    expect(rows.map(({ value }) => value).sort()).toEqual([10, 5]);
  });

  test.each<{ when: string; choice: StepSourceId; readings: HealthSample[]; steps: number }>([
    {
      when: 'the phone was chosen, and Health Connect counts double',
      choice: 'phone',
      readings: [recorded(0, 20, 4000), connect(8000, 20)],
      steps: 4000,
    },
    {
      when: 'Health Connect was chosen, and the phone lay on the table',
      choice: 'health-connect',
      readings: [recorded(0, 20, 9000), connect(8000, 20)],
      steps: 8000,
    },
    {
      when: 'the phone takes over in the evening',
      choice: 'phone',
      readings: [connect(6000, 19), recorded(19, 20, 80)],
      steps: 80,
    },
    {
      when: 'the chosen source knows nothing of it',
      choice: 'phone',
      readings: [connect(6000, 19)],
      steps: 6000,
    },
    {
      when: 'the recorder corrects itself',
      choice: 'phone',
      readings: [recorded(0, 18, 6000), recorded(0, 19, 5800)],
      steps: 5800,
    },
  ])('the day has $steps steps when $when', async ({ choice, readings, steps }) => {
    const store = await emptyStore();
    const settings = { androidStepSourceByOwner: { [ownerId]: choice } };
    await store.upsert('app_meta', { key: SETTINGS_KEY, value: JSON.stringify(settings) });
    for (const reading of readings) await importSamples(store, [reading], zone);
    const days = await getDailySteps(store, ownerId, day, addDays(day, 1), zone);
    expect([...days].map(([date, { value }]) => [date, value])).toEqual([[day, steps]]);
    const read = readings.map(({ receivedAt }) => receivedAt).sort();
    expect(read).toContain(days.get(day)?.lastSyncAt);
  });

  test('a day that was read in two time zones has the larger total', async () => {
    const store = await emptyStore();
    for (const [timeZone, value] of [
      [zone, 3000],
      ['America/New_York', 8000],
      ['Asia/Tokyo', 7000],
    ] as const) {
      const reading = recorded(0, 20, value);
      const startAt = startOfZonedDay(day, timeZone).toISOString();
      const total = { ...reading, sourceRecordId: `${timeZone}:${day}`, startAt };
      await importSamples(store, [total], timeZone);
    }
    const days = await getDailySteps(store, ownerId, day, day, zone);
    expect(days.get(day)?.value).toBe(8000);
  });

  // Earlier versions read only the rest of a travel day in its second time zone.
  test.each([
    {
      source: 'the phone',
      morning: recorded(0, 9, 1000),
      rest: { ...recorded(9, 26, 1500), sourceRecordId: `America/New_York:${day}` },
    },
    {
      source: 'Health Connect',
      morning: connect(1000, 9),
      rest: {
        ...connect(1500, 26),
        sourceRecordId: `${day} since ${instant(9)}`,
        startAt: instant(9),
      },
    },
  ])('both parts of an earlier travel day count, from $source', async ({ morning, rest }) => {
    const store = await emptyStore();
    await importSamples(store, [morning], zone);
    await importSamples(store, [rest], 'America/New_York');
    for (const timeZone of [zone, 'America/New_York']) {
      const days = await getDailySteps(store, ownerId, day, day, timeZone);
      expect(days.get(day)?.value).toBe(2500);
    }

    // This version reads the whole day again.
    const whole = { value: 2500, endAt: instant(24), receivedAt: instant(48) };
    await importSamples(store, [{ ...morning, ...whole, revision: Date.parse(instant(48)) }], zone);
    for (const timeZone of [zone, 'America/New_York']) {
      const days = await getDailySteps(store, ownerId, day, day, timeZone);
      expect(days.get(day)?.value).toBe(2500);
    }
  });

  test('writes nothing when no value changed', async () => {
    const store = await emptyStore();
    expect(await importSamples(store, [connect(900), recorded(8, 9, 300)], zone)).toBe(2);
    const change = vi.spyOn(store, 'change');
    expect(await importSamples(store, [connect(900), recorded(8, 10, 300)], zone)).toBe(0);
    expect(change).not.toHaveBeenCalled();
  });

  test('a read of a few days gives the same totals as the whole history', async () => {
    const store = await emptyStore();
    const kinds: SourceKind[] = ['watch', 'phone', 'app'];
    const start = startOfZonedDay('2026-03-10', zone).getTime();
    // Five hours from every third hour on, by three sources in turn: midnights overlap as well.
    const samples = Array.from({ length: 40 * 8 }, (_, index) => {
      const kind = kinds[index % 3] ?? 'app';
      const from = start + index * 3 * 3_600_000;
      return sample(`s${index}`, index, {
        source: { sourceId: kind, kind, displayName: kind, version: null },
        startAt: new Date(from).toISOString(),
        endAt: new Date(from + 5 * 3_600_000).toISOString(),
      });
    });
    await importSamples(store, samples, zone);

    const everything = aggregateDaily(samples, 'steps', zone);
    expect(everything.some(({ skippedCount }) => skippedCount > 0)).toBe(true);
    for (const first of ['2026-03-20', '2026-03-21', '2026-03-22']) {
      const last = addDays(first, 6);
      const found = await getDailySteps(store, ownerId, first, last, zone);
      const expected = everything.filter(({ date }) => date >= first && date <= last);
      expect([...found].map(([date, { value, skipped }]) => [date, value, skipped])).toEqual(
        expected.map(({ date, value, skippedCount }) => [date, value, skippedCount]),
      );
    }
  });
});
