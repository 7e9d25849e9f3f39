import { describe, expect, test } from 'vitest';
import { EXERCISES, type Exercise } from '@/catalogue';
import type { WorkoutSessionRow } from '@/store/tables/workouts';
import { stores, type TestRow } from '@/testing/stores';
import { createWorkoutFavoriteWriter, readWorkoutFavorites } from './favorites';
import { filterWorkoutLibrary, type WorkoutLibraryFilter } from './workout-filter';
import { readWorkoutJourneySessions, selectWorkoutJourney } from './workout-journey';

const [chair] = EXERCISES as [Exercise];
const steps = ['ראש', 'ידיים'].map((title, index) => ({
  index,
  title,
  instruction: 'לאט.',
  cues: ['נשימה'],
  seconds: 30,
  reps: null,
}));
const workout = (id: string, change: Partial<Exercise>): Exercise => ({
  ...chair,
  id,
  steps,
  summary: 'קצר.',
  ...change,
});

const workouts = [
  workout('turns', {
    name: 'סיבובי כתפיים',
    summary: 'חימום קצר.',
    focusAreas: ['shoulders'],
    durationMinutes: 10,
  }),
  workout('flow', {
    name: 'טאי צ׳י בבוקר',
    category: 'seatedTaiChi',
    focusAreas: ['shoulders', 'legs'],
    durationMinutes: 11,
  }),
  workout('bands', {
    name: 'שָׁלוֹם Band',
    summary: 'מותחים את הגומייה.',
    durationMinutes: 5,
    category: 'bands',
    equipment: ['resistanceBand'],
    focusAreas: ['legs'],
  }),
];

test.each<{ filter: Partial<WorkoutLibraryFilter>; found: string[] }>([
  { filter: {}, found: ['turns', 'flow', 'bands'] },
  { filter: { query: ' \t ' }, found: ['turns', 'flow', 'bands'] },
  { filter: { category: 'bands' }, found: ['bands'] },
  { filter: { focus: 'legs' }, found: ['flow', 'bands'] },
  { filter: { shortOnly: true }, found: ['turns', 'bands'] },
  { filter: { focus: 'legs', shortOnly: true }, found: ['bands'] },
  { filter: { query: 'כתפ' }, found: ['turns'] },
  { filter: { query: 'חימום סיבובי' }, found: ['turns'] },
  { filter: { query: 'חִימוּם' }, found: ['turns'] },
  { filter: { query: 'שלום BAND' }, found: ['bands'] },
  { filter: { query: 'צ׳י' }, found: ['flow'] },
  { filter: { query: "צ'י" }, found: ['flow'] },
  { filter: { query: 'צ’י' }, found: ['flow'] },
  { filter: { query: 'גומיית ראש לאט' }, found: ['bands'] },
  { filter: { query: 'נשימה' }, found: [] },
])('the filter $filter finds $found', ({ filter, found }) => {
  const complete = {
    category: 'all',
    focus: 'all',
    query: '',
    shortOnly: false,
    ...filter,
  } as const;
  expect(filterWorkoutLibrary(workouts, complete).map(({ id }) => id)).toEqual(found);
});

test.each([
  { stored: ['a', 'b', 'a', 5, null], favorites: ['a', 'b'] },
  { stored: 'a', favorites: [] },
  { stored: undefined, favorites: [] },
])('reads the stored favourites $stored as $favorites', ({ stored, favorites }) => {
  expect(readWorkoutFavorites(stored)).toEqual(favorites);
});

test('adds a favourite or removes it, one at a time, and keeps those of other owners', async () => {
  const toggle = createWorkoutFavoriteWriter();
  let stored: Record<string, string[]> = { dana: ['a'], noa: ['z'] };
  const write = async (next: typeof stored) => {
    stored = next;
  };
  expect(
    await Promise.all([toggle('dana', stored, 'b', write), toggle('dana', stored, 'c', write)]),
  ).toEqual([true, false]);
  expect(stored).toEqual({ dana: ['a', 'b'], noa: ['z'] });

  const full = new Error('disk full');
  await expect(toggle('dana', stored, 'a', () => Promise.reject(full))).rejects.toBe(full);
  expect(await toggle('dana', stored, 'a', write)).toBe(true);
  expect(stored).toEqual({ dana: ['b'], noa: ['z'] });
});

type Session = TestRow<'workout_session'>;
const paused: Session = { id: 'paused', workoutId: 'flow', state: 'paused', currentStepIndex: 1 };
const newer = { createdAt: '2026-03-03T08:00:00.000Z' };
const older = { createdAt: '2026-03-02T08:00:00.000Z' };

describe.each(stores)('the workout to go to next, from the $backend store', ({ emptyStore }) => {
  test.each<{ when: string; sessions: Session[]; href: string; more?: object }>([
    {
      when: 'there is no session',
      sessions: [],
      href: '/workout/turns',
      more: { kind: 'daily' },
    },
    {
      when: 'one session is paused, and a newer one awaits its summary',
      sessions: [
        { ...paused, ...older },
        { ...paused, ...newer, id: 'summary', state: 'awaiting-summary' },
      ],
      href: '/workout/flow?sessionId=paused',
      more: { kind: 'continue', isPaused: true, currentStep: steps[1] },
    },
    {
      when: 'a session awaits its summary',
      sessions: [{ ...paused, state: 'awaiting-summary' }],
      href: '/workout/flow?sessionId=paused',
      more: { kind: 'summary' },
    },
    {
      when: 'several sessions are open: the newest',
      sessions: [
        { ...paused, id: 'undated' },
        { ...paused, ...older },
        { ...paused, ...newer, id: 'a/b' },
      ],
      href: '/workout/flow?sessionId=a%2Fb',
    },
    {
      when: 'two sessions were created at the same time: the smaller id',
      sessions: [
        { ...paused, ...older, id: 'b' },
        { ...paused, ...older, id: 'a' },
      ],
      href: '/workout/flow?sessionId=a',
    },
    {
      when: 'the session has an invalid step index',
      sessions: [{ ...paused, currentStepIndex: 99 }],
      href: '/workout/flow?sessionId=paused',
      more: { currentStep: null },
    },
    {
      when: 'all sessions are finished, of unknown workouts or of another owner',
      sessions: [
        { ...paused, id: 'completed', state: 'completed', confirmed: 1 },
        { ...paused, id: 'confirmed', confirmed: 1 },
        { ...paused, id: 'unknown', workoutId: 'unknown' },
        { ...paused, id: 'foreign', ownerId: 'noa' },
      ],
      href: '/workout/turns',
    },
  ])('when $when', async ({ sessions, href, more = {} }) => {
    const store = await emptyStore();
    await store.upsertMany(
      'workout_session',
      sessions.map((session) => ({ ownerId: 'dana', ...session })),
    );
    const open: WorkoutSessionRow[] = await readWorkoutJourneySessions(store, 'dana');
    expect(selectWorkoutJourney(open, 'turns', workouts)).toMatchObject({ href, ...more });
  });
});

test('offers nothing without a session or a known planned workout', () => {
  expect(selectWorkoutJourney([], null, workouts)).toBeNull();
  expect(selectWorkoutJourney([], 'unknown', workouts)).toBeNull();
});
