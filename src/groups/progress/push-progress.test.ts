import { beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '@/api/api-error';
import { callAs } from '@/testing/account';
import { createMemoryCursorStorage } from './progress-cursor';
import { assertOnlyAllowedFields, buildProgressEntry, type ProgressDay } from './progress-entry';
import { pushProgress } from './push-progress';

const now = new Date('2026-03-04T10:00:00Z');
const defaults = { timezone: 'Asia/Jerusalem', engineVersion: '1', now };
const date = '2026-03-04';

test.each<{ day: ProgressDay; sent: object }>([
  { day: {}, sent: { state: 'pending', steps: null, score: null, deviceUpdatedAt: now.toJSON() } },
  { day: { steps: -5, activeMinutes: '30' }, sent: { steps: 0, activeMinutes: null } },
  { day: { steps: 1234.5, workoutsCompleted: 80 }, sent: { steps: 1235, workoutsCompleted: 50 } },
  { day: { state: 'scored', score: 99.999 }, sent: { state: 'scored', score: 100 } },
  { day: { state: 'scored', score: 1.005 }, sent: { score: 1.01 } },
  { day: { state: 'scored', score: Number.NaN }, sent: { state: 'scored', score: null } },
  { day: { state: 'odd', score: 80 }, sent: { state: 'pending', score: null } },
  {
    day: { streakDay: 'true', timezone: '' },
    sent: { streakDay: false, timezone: 'Asia/Jerusalem' },
  },
])('sends $day as $sent', ({ day, sent }) => {
  expect(buildProgressEntry({ date, ...day }, defaults)).toMatchObject(sent);
});

test('refuses fields that may not be uploaded, and names each once', () => {
  const entry = buildProgressEntry({ date }, defaults);
  const entries = [entry, { ...entry, weightKg: 82 }, { ...entry, weightKg: 81, note: 'sick' }];
  expect(() => assertOnlyAllowedFields([entry])).not.toThrow();
  expect(() => assertOnlyAllowedFields(entries)).toThrow(
    expect.objectContaining({ details: { fields: ['weightKg', 'note'] } }),
  );
});

let batches: number[];
/** The request that fails, counted from 1. */
let failingBatch: number;
beforeEach(async () => {
  await callAs('dana');
  batches = [];
  failingBatch = -1;
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    batches.push(JSON.parse(String(body)).days.length);
    return batches.length === failingBatch
      ? new Response(null, { status: 503 })
      : Response.json({});
  });
});

const dayAfter = (days: number) => new Date(now.getTime() + days * 86_400_000);
const days = Array.from({ length: 130 }, (_, index) => ({
  date: dayAfter(index).toISOString().slice(0, 10),
  deviceUpdatedAt: 'then',
}));

test('sends only what the server has not accepted yet, unless forced', async () => {
  const push = { ownerId: 'dana', days, ...defaults, storage: createMemoryCursorStorage() };
  failingBatch = 2;
  expect(await pushProgress(push)).toMatchObject({ sent: 60, skipped: 0, remaining: 70 });
  expect(await pushProgress(push)).toEqual({ sent: 70, skipped: 60, remaining: 0, error: null });
  expect(await pushProgress(push)).toMatchObject({ sent: 0, skipped: 130 });
  expect(batches).toEqual([60, 60, 60, 10]);
  await pushProgress({ ...push, force: true, batchSize: 1000 });
  expect(batches.slice(4)).toEqual([130]);
});

test('sends nothing when a date is invalid', async () => {
  const pushed = pushProgress({ ownerId: 'dana', days: [...days, { date: 'today' }], ...defaults });
  await expect(pushed).rejects.toEqual(
    new ApiError('invalidRequest', undefined, { details: { fields: ['date'] } }),
  );
  expect(batches).toEqual([]);
});
