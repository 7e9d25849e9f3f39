import { expect, test, vi } from 'vitest';
// Without the ending, tests import the browser's `index.web.ts`.
import { healthConnect } from './index.js';

const aggregateRecord = vi.hoisted(() => vi.fn());
vi.mock('react-native', () => ({ TurboModuleRegistry: { get: () => ({}) } }));
vi.mock('react-native-health-connect', () => ({ initialize: async () => true, aggregateRecord }));

test.each([
  { recorded: 'nothing', dataOrigins: [], count: null },
  { recorded: 'no whole step', dataOrigins: ['android'], count: 0 },
])('the count is $count where $recorded was recorded', async ({ dataOrigins, count }) => {
  aggregateRecord.mockResolvedValue({ COUNT_TOTAL: 0, dataOrigins });
  const client = await healthConnect.load();
  expect(await client?.countSteps({ start: new Date(0), end: new Date(1) })).toEqual({ count });
});
