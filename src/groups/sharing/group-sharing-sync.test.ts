import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { groupAnswer, groupMembers } from '@/api/group-schemas';
import { NOTHING_SHARED, type SharingSummary } from '@/api/sharing-schemas';
import { NO_NUMBERS } from '@/testing/no-numbers';
import { GroupSharingSync } from './group-sharing-sync';

const START = Date.parse('2026-03-04T10:00:00Z');
const dayOf = (moment: number | string) => new Date(moment).toISOString().slice(0, 10);
const seconds = () => (Date.now() - START) / 1000;
const until = (second: number) => vi.advanceTimersByTimeAsync((second - seconds()) * 1000);

/** When each pass began, and what it uploaded, as "group: steps". */
let passes: number[];
let uploads: string[];
let steps: number;
/** The server's copy for each group. */
let shown: Record<string, { stepsToday: number; updatedAt: string | null }>;
/** Replaces numbers of the server's copy that are not shared. */
let hidden: Partial<SharingSummary>;
let owner: string | null;
/** Awaited by each request for the members of a group. */
let request: (groupId: string) => Promise<unknown>;
/** Awaited while the numbers are read. */
let reading: () => Promise<unknown>;
let sync: GroupSharingSync;

beforeEach(() => {
  vi.useFakeTimers({ now: START });
  passes = [];
  uploads = [];
  steps = 100;
  owner = 'dana';
  hidden = {};
  shown = { family: { stepsToday: 0, updatedAt: null } };
  request = async () => undefined;
  reading = async () => undefined;
  sync = new GroupSharingSync({
    getCurrentOwnerId: () => owner,
    getCurrentDay: () => dayOf(Date.now()),
    dayForTimestamp: (timestamp) => timestamp && dayOf(timestamp),
    getMyGroups: async () => Object.keys(shown).map((id) => groupAnswer.parse({ id })),
    async getGroupMembers(groupId) {
      if (groupId === 'family') passes.push(seconds());
      await request(groupId);
      const { updatedAt = null, stepsToday } = shown[groupId] ?? {};
      const sharing = {
        visibility: { ...NOTHING_SHARED, steps: true },
        summary: { ...NO_NUMBERS, ...hidden, stepsToday },
        updatedAt,
      };
      return groupMembers.parse({ members: [{ userId: 'dana', sharing }] }).members;
    },
    async buildSummary() {
      const stepsToday = steps;
      await reading();
      return { ...NO_NUMBERS, stepsToday, labsCount: 7 };
    },
    async updateSummary(groupId, { stepsToday, labsCount }) {
      uploads.push(`${groupId}: ${stepsToday}`);
      expect(labsCount).toBeNull();
      shown[groupId] = { stepsToday: Number(stepsToday), updatedAt: new Date().toISOString() };
    },
  });
  sync.setSession('dana', true);
});
afterEach(() => sync.stop());

/** Makes the members request take some seconds, and fail in the passes that begin at `failsAt`. */
function answerAfter(takes: number, failsAt: number[] = []) {
  request = async () => {
    const begin = seconds();
    await new Promise((resolve) => setTimeout(resolve, takes * 1000));
    if (failsAt.includes(begin)) throw new Error('no answer');
  };
}

test.each([
  { takes: 1, asks: [3], begins: [2, 17] },
  { takes: 20, asks: [3, 9], begins: [2, 24] },
  { takes: 1, asks: [30, 31, 31.5], begins: [2, 32] },
  { takes: 1, asks: [], begins: [2] },
  { takes: 1, failsAt: [2], asks: [4, 5], begins: [2, 33] },
  { takes: 1, failsAt: [2], asks: [], begins: [2, 33] },
])('after passes of $takes s and requests at $asks, passes begin at $begins', async (row) => {
  answerAfter(row.takes, row.failsAt);
  for (const second of row.asks) {
    await until(second);
    void sync.requestSync();
  }
  await until(55);
  expect(passes).toEqual(row.begins);
});

test.each([
  { what: 'a change waits', asks: 20, leaves: 21, begins: [2, 21] },
  { what: 'a change came during a pass', asks: 3, leaves: 4, begins: [2, 7] },
  { what: 'a failed pass waits', failsAt: [2], asks: 8, leaves: 9, begins: [2, 9] },
  { what: 'a pass then fails', failsAt: [21], asks: 20, leaves: 21, begins: [2, 21] },
  { what: 'everything was sent', asks: 3, leaves: 40, begins: [2, 17] },
])('when the application is left and $what, passes begin at $begins', async (row) => {
  answerAfter(5, row.failsAt);
  await until(row.asks);
  void sync.requestSync();
  await until(row.leaves);
  sync.setSession('dana', false);
  await until(50);
  await sync.requestSync();
  await until(100);
  expect(passes).toEqual(row.begins);

  sync.setSession('dana', true);
  await until(103);
  expect(passes).toEqual([...row.begins, 102]);
});

test("uploads what differs from the server's copy of today, whoever has sent that", async () => {
  await until(5);
  void sync.requestSync();
  await until(20);
  expect(uploads).toEqual(['family: 100']);
  shown.family = { stepsToday: 4000, updatedAt: new Date().toISOString() };
  void sync.requestSync();
  await until(40);
  shown.family = { stepsToday: 100, updatedAt: '2026-03-03T20:00:00Z' };
  void sync.requestSync();
  await until(60);
  expect(uploads).toEqual(['family: 100', 'family: 100', 'family: 100']);
});

test('clears a number that was hidden, but that the server still has', async () => {
  await until(5);
  expect(uploads).toHaveLength(1);
  hidden = { smokingToday: 3 };
  void sync.requestSync();
  await until(20);
  expect(uploads).toHaveLength(2);
});

test('updates the other groups when one fails', async () => {
  shown.walkers = { stepsToday: 0, updatedAt: null };
  request = async (groupId) => {
    if (groupId === 'family' && seconds() < 10) throw new Error('no answer');
  };
  await until(10);
  expect(uploads).toEqual(['walkers: 100']);
  await until(50);
  expect(uploads).toEqual(['walkers: 100', 'family: 100']);
});

test('uploads the numbers of the new day when midnight passes during a pass', async () => {
  vi.setSystemTime(Date.parse('2026-03-04T23:59:55Z'));
  steps = 900;
  reading = async () => {
    vi.setSystemTime(Date.parse('2026-03-05T00:00:01Z'));
    steps = 3;
  };
  await vi.advanceTimersByTimeAsync(3000);
  expect(uploads).toEqual([]);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(uploads).toEqual(['family: 3']);
});

test.each([
  {
    what: 'the owner signs out after leaving the application',
    end() {
      sync.setSession('dana', false);
      sync.setSession(null, false);
    },
  },
  { what: 'another account signs in', end: () => sync.setSession('omer', true) },
  {
    what: 'the record is being deleted',
    end() {
      owner = null;
    },
  },
])('uploads nothing more when $what', async ({ end }) => {
  request = () => new Promise((resolve) => setTimeout(resolve, 5000));
  await until(3);
  const waiting = sync.requestSync();
  end();
  await until(100);
  sync.stop();
  await waiting;
  await sync.requestSync();
  expect(uploads).toEqual([]);
});
