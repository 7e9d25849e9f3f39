import { describe, expect, test } from 'vitest';
import { EXERCISES, type Exercise } from '@/catalogue';
import type { WorkoutSessionRow } from '@/store/tables/workouts';
import { stores, type TestRow } from '@/testing/stores';
import { readWorkoutFavorites, withFavoriteToggled } from './favorites';
import { filterWorkoutLibrary, type WorkoutLibraryFilter } from './workout-filter';
import { readWorkoutJourneySessions, selectWorkoutJourney } from './workout-journey';

const [chair] = EXERCISES as [Exercise];
const steps = ['ראש', 'ידיים'].map((title, index) => ({
  ...{ index, title, instruction: 'לאט.', cues: ['נשימה'] },
  ...{ seconds: 30, reps: null },
}));
const workout = (id: string, change: Partial<Exercise>): Exercise => ({
  ...{ ...chair, id, steps, summary: 'קצר.' },
  ...change,
});

const shelf = [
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

test.each<{ asks: Partial<WorkoutLibraryFilter>; finds: string[] }>([
  { asks: {}, finds: ['turns', 'flow', 'bands'] },
  { asks: { query: ' \t ' }, finds: ['turns', 'flow', 'bands'] },
  { asks: { category: 'bands' }, finds: ['bands'] },
  { asks: { focus: 'legs' }, finds: ['flow', 'bands'] },
  { asks: { shortOnly: true }, finds: ['turns', 'bands'] },
  { asks: { focus: 'legs', shortOnly: true }, finds: ['bands'] },
  { asks: { query: 'כתף' }, finds: ['turns'] },
  { asks: { query: 'גומיה' }, finds: ['bands'] },
  { asks: { query: 'חימום סיבובי' }, finds: ['turns'] },
  { asks: { query: 'חִימוּם' }, finds: ['turns'] },
  { asks: { query: 'שלום BAND' }, finds: ['bands'] },
  { asks: { query: 'צ׳י' }, finds: ['flow'] },
  { asks: { query: "צ'י" }, finds: ['flow'] },
  { asks: { query: 'גומיית ראש לאט' }, finds: ['bands'] },
  { asks: { query: 'נשימה' }, finds: [] },
])('$asks finds $finds', ({ asks, finds }) => {
  const filter = { category: 'all', focus: 'all', query: '', shortOnly: false, ...asks } as const;
  expect(filterWorkoutLibrary(shelf, filter).map(({ id }) => id)).toEqual(finds);
});

test.each([
  { stored: ['a', 'b', 'a', 5, null], favorites: ['a', 'b'] },
  { stored: 'a', favorites: [] },
  { stored: undefined, favorites: [] },
])('of $stored, $favorites are favourites', ({ stored, favorites }) => {
  expect(readWorkoutFavorites(stored)).toEqual(favorites);
});

test('a favourite comes last, and goes alone', () => {
  expect(withFavoriteToggled(['a', 'b'], 'c')).toEqual(['a', 'b', 'c']);
  expect(withFavoriteToggled(['a', 'b'], 'a')).toEqual(['b']);
});

type Session = TestRow<'workout_session'>;
const left: Session = { id: 'left', workoutId: 'flow', state: 'paused', currentStepIndex: 1 };
const newer = { createdAt: '2026-03-03T08:00:00.000Z' };
const older = { createdAt: '2026-03-02T08:00:00.000Z' };

describe.each(stores)('what comes next, from the $backend store', ({ emptyStore }) => {
  test.each<{ when: string; sessions: Session[]; href: string; more?: object }>([
    {
      when: 'nothing was begun',
      sessions: [],
      href: '/workout/turns',
      more: { kind: 'daily' },
    },
    {
      when: 'one was left in the middle, and a newer one waits for its summary',
      sessions: [
        { ...left, ...older },
        { ...left, ...newer, id: 'done', state: 'awaiting-summary' },
      ],
      href: '/workout/flow?sessionId=left',
      more: { kind: 'continue', isPaused: true, currentStep: steps[1] },
    },
    {
      when: 'one waits for its summary',
      sessions: [{ ...left, state: 'awaiting-summary' }],
      href: '/workout/flow?sessionId=left',
      more: { kind: 'summary' },
    },
    {
      when: 'two are open',
      sessions: [
        { ...left, id: 'undated' },
        { ...left, ...older },
        { ...left, ...newer, id: 'a/b' },
      ],
      href: '/workout/flow?sessionId=a%2Fb',
    },
    {
      when: 'two were begun together',
      sessions: [
        { ...left, ...older, id: 'b' },
        { ...left, ...older, id: 'a' },
      ],
      href: '/workout/flow?sessionId=a',
    },
    {
      when: 'the step that was reached is gone',
      sessions: [{ ...left, currentStepIndex: 99 }],
      href: '/workout/flow?sessionId=left',
      more: { currentStep: null },
    },
    {
      when: 'all that was begun is over, unknown or somebody else’s',
      sessions: [
        { ...left, id: 'over', state: 'completed', confirmed: 1 },
        { ...left, id: 'told', confirmed: 1 },
        { ...left, id: 'gone', workoutId: 'gone' },
        { ...left, id: 'hers', ownerId: 'noa' },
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
    expect(selectWorkoutJourney(open, 'turns', shelf)).toMatchObject({ href, ...more });
  });
});

test('without a workout for the day there is nothing to offer', () => {
  expect(selectWorkoutJourney([], null, shelf)).toBeNull();
  expect(selectWorkoutJourney([], 'gone', shelf)).toBeNull();
});
