import { expect, test } from 'vitest';
import { estimateEffort, sumEffort } from './effort-estimate';
import { activeOrder, isCustomized, moveStep, reconcilePlan, toggleStep } from './workout-plan';
import { DEFAULT_WORKOUT_PREFERENCES, normalizePreferences } from './workout-preferences';

test.each([
  { stored: undefined, steps: 5, order: [0, 1, 2, 3, 4], skipped: [], own: false },
  { stored: 'a plan', steps: 2, order: [0, 1], skipped: [], own: false },
  { stored: { order: [2, 2, 7, 0] }, steps: 4, order: [2, 0, 1, 3], skipped: [], own: true },
  { stored: { order: [1, '0', null] }, steps: 2, order: [1, 0], skipped: [], own: true },
  { stored: { skipped: [1, 1, 5] }, steps: 3, order: [0, 1, 2], skipped: [1], own: true },
  { stored: { skipped: [2, 0] }, steps: 3, order: [0, 1, 2], skipped: [0, 2], own: true },
  { stored: { skipped: [0, 1, 2] }, steps: 3, order: [0, 1, 2], skipped: [], own: false },
])('of $stored, a workout of $steps steps takes $order without $skipped', (row) => {
  const { stored, steps, order, skipped, own } = row;
  expect(reconcilePlan(stored, steps)).toEqual({ order, skipped });
  expect(isCustomized(stored, steps)).toBe(own);
});

test.each([
  { skipped: [], press: 1, active: [0, 2] },
  { skipped: [2, 1], press: 1, active: [0, 1] },
  { skipped: [0, 2], press: 1, active: [1] },
  { skipped: [], press: 3, active: [0, 1, 2] },
])('with $skipped left out, pressing step $press leaves $active', ({ skipped, press, active }) => {
  expect(activeOrder(toggleStep({ skipped }, 3, press), 3)).toEqual(active);
});

test.each([
  { step: 3, by: -1, order: [0, 1, 3, 2] },
  { step: 0, by: 1, order: [1, 0, 2, 3] },
  { step: 0, by: -1, order: [0, 1, 2, 3] },
  { step: 3, by: 1, order: [0, 1, 2, 3] },
  { step: 4, by: 1, order: [0, 1, 2, 3] },
])('step $step moved by $by gives $order', ({ step, by, order }) => {
  expect(moveStep({ skipped: [2] }, 4, step, by)).toEqual({ order, skipped: [2] });
});

test.each([
  { stored: undefined, change: {} },
  { stored: [], change: {} },
  {
    stored: { restSeconds: 20, countdownSeconds: 5, autoAdvance: 'no' },
    change: { countdownSeconds: 5 },
  },
  { stored: { restSeconds: '10', keepAwake: false }, change: { keepAwake: false } },
  { stored: { restSeconds: 0 }, change: { restSeconds: 0 } },
])('$stored is kept as far as it is a choice', ({ stored, change }) => {
  expect(normalizePreferences(stored)).toEqual({ ...DEFAULT_WORKOUT_PREFERENCES, ...change });
});

test.each([
  { intensity: 'light', minutes: 6, lowKcal: 15, highKcal: 25 },
  { intensity: 'vigorous', minutes: 5, lowKcal: 30, highKcal: 45 },
  { intensity: 'moderate', minutes: 20, lowKcal: 80, highKcal: 130 },
  { intensity: 'light', minutes: 1, lowKcal: 5, highKcal: 5 },
] as const)('$minutes $intensity minutes take $lowKcal to $highKcal', (row) => {
  const { intensity, minutes, ...estimate } = row;
  expect(estimateEffort(intensity, minutes)).toMatchObject(estimate);
});

test('the effort of several workouts is as rough as that of one', () => {
  const some = [estimateEffort('moderate', 20), null, estimateEffort('light', 6)];
  expect(sumEffort(some)).toEqual({ lowKcal: 95, highKcal: 160, met: 3.05, isEstimate: true });
  expect(sumEffort([null])).toBeNull();
});

test.each([0, -5, Number.NaN])('%s minutes take nothing that could be told', (minutes) => {
  expect(estimateEffort('light', minutes)).toBeNull();
});
