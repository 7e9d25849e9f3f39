import { expect, test } from 'vitest';
import type { HealthSample, SourceKind } from '@/steps/types';
import {
  aggregateDaily,
  convertsToSteps,
  dedupeBySourceRecord,
  findManualDeviceOverlaps,
  stepsFromManualActivity,
} from './daily-steps';

const ZONE = 'Asia/Jerusalem';

/** Hours of a January day in Jerusalem, two ahead of UTC. */
const hour = (hours: number) => new Date(Date.UTC(2026, 0, 15, hours - 2)).toISOString();

function sample(
  name: string,
  [from, to]: [number, number],
  value: number,
  more: Partial<HealthSample> & { kind?: SourceKind; sourceId?: string } = {},
): HealthSample {
  const { kind = 'phone', sourceId = kind, ...given } = more;
  return {
    id: name,
    ownerId: 'ada',
    metric: 'steps',
    sourceRecordId: name,
    source: { sourceId, kind, displayName: sourceId, version: null },
    startAt: hour(from),
    endAt: hour(to),
    value,
    unit: 'count',
    receivedAt: hour(to),
    revision: 1,
    ...given,
  };
}

const walk = sample('walk', [9, 10], 1000);

test.each([
  { what: 'nothing', samples: [], days: [] },
  { what: 'one record twice', samples: [walk, walk], days: [['2026-01-15', 1000, 1]] },
  {
    what: 'only the highest revision of a record',
    samples: [3, 5, 4].map((revision) => ({ ...walk, revision, value: revision })),
    days: [['2026-01-15', 5, 2]],
  },
  {
    what: 'no record that its source deleted',
    samples: [{ ...walk, deletedAtSource: true }, sample('run', [11, 12], 500)],
    days: [['2026-01-15', 500, 1]],
  },
  { what: 'no day of deleted records', samples: [{ ...walk, deletedAtSource: true }], days: [] },
  {
    what: 'the phone rather than the total that covers its hours',
    samples: [sample('total', [0, 24], 4000, { kind: 'app' }), walk],
    days: [['2026-01-15', 1000, 1]],
  },
  {
    what: 'the watch rather than the phone, wherever it stands in the list',
    samples: [walk, sample('watch', [9, 11], 1200, { kind: 'watch' })],
    days: [['2026-01-15', 1200, 1]],
  },
  {
    what: 'the first of two equal sources',
    samples: [walk, sample('other', [9, 10], 900, { sourceId: 'other phone' })],
    days: [['2026-01-15', 1000, 1]],
  },
  {
    what: 'periods that only touch, and overlapping ones of one source',
    samples: [walk, sample('next', [10, 11], 10, { kind: 'app' }), sample('again', [9, 10], 1)],
    days: [['2026-01-15', 1011, 0]],
  },
  {
    what: 'a night walk for the day it began on',
    samples: [sample('night', [23.5, 24.5], 700), sample('early', [-1, 1], 300)],
    days: [
      ['2026-01-14', 300, 0],
      ['2026-01-15', 700, 0],
    ],
  },
  {
    what: 'hundredths at most',
    samples: [sample('exact', [9, 10], 1234.567)],
    days: [['2026-01-15', 1234.57, 0]],
  },
])('counts $what', ({ samples, days }) => {
  const found = aggregateDaily(samples, 'steps', ZONE);
  expect(found.map(({ date, value, skippedCount }) => [date, value, skippedCount])).toEqual(days);
});

test('a day names its sources once, and when they last reported', () => {
  const samples = [
    sample('late', [14, 15], 5),
    sample('watch', [12, 13], 5, { kind: 'watch' }),
    walk,
    sample('heart', [9, 10], 70, { metric: 'activeMinutes' }),
  ];
  expect(aggregateDaily(samples, 'steps', ZONE)).toMatchObject([
    {
      sources: [{ sourceId: 'phone' }, { sourceId: 'watch' }],
      sampleCount: 3,
      unit: 'count',
      lastReceivedAt: hour(15),
    },
  ]);
});

test('removed samples and overlaps with manual activities carry a reason', () => {
  const again = { ...walk, revision: 2 };
  const { removed } = dedupeBySourceRecord([
    walk,
    again,
    walk,
    { ...again, deletedAtSource: true },
  ]);
  expect(removed.map(({ sample: { revision }, reasonKey }) => [revision, reasonKey])).toEqual([
    [1, 'health.dedupe.supersededRevision'],
    [1, 'health.dedupe.duplicateImport'],
    [2, 'health.dedupe.duplicateImport'],
  ]);

  const byHand = { startAt: hour(9.5), durationMinutes: 30 };
  const overlaps = findManualDeviceOverlaps(
    [byHand, { ...byHand, mergedWithSampleId: 'walk' }, { ...byHand, startAt: hour(10) }],
    [walk, sample('typed', [9, 10], 1000, { kind: 'manual' })],
  );
  expect(overlaps).toMatchObject([
    { manual: byHand, device: walk, reasonKey: 'health.overlap.manualAndDevice' },
  ]);
  expect([convertsToSteps('run'), convertsToSteps('swim')]).toEqual([true, false]);
  expect(stepsFromManualActivity({ type: 'run' })).toBeNull();
});
