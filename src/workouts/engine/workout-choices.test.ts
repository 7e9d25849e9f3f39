import { expect, test } from 'vitest';
import { estimateEffort, sumEffort } from './effort-estimate';
import { activeOrder, isCustomized, moveStep, reconcilePlan, toggleStep } from './workout-plan';
import { DEFAULT_WORKOUT_PREFERENCES, normalizePreferences } from './workout-preferences';

test.each([
  { stored: undefined, steps: 5, order: [0, 1, 2, 3, 4], skipped: [], customized: false },
  { stored: 'a plan', steps: 2, order: [0, 1], skipped: [], customized: false },
  { stored: { order: [2, 2, 7, 0] }, steps: 4, order: [2, 0, 1, 3], skipped: [], customized: true },
  { stored: { order: [1, '0', null] }, steps: 2, order: [1, 0], skipped: [], customized: true },
  { stored: { skipped: [1, 1, 5] }, steps: 3, order: [0, 1, 2], skipped: [1], customized: true },
  { stored: { skipped: [2, 0] }, steps: 3, order: [0, 1, 2], skipped: [0, 2], customized: true },
  { stored: { skipped: [0, 1, 2] }, steps: 3, order: [0, 1, 2], skipped: [], customized: false },
])('the plan $stored for $steps steps is read as order $order, skipped $skipped', (row) => {
  const { stored, steps, order, skipped, customized } = row;
  expect(reconcilePlan(stored, steps)).toEqual({ order, skipped });
  expect(isCustomized(stored, steps)).toBe(customized);
});

test.each([
  { skipped: [], toggle: 1, active: [0, 2] },
  { skipped: [2, 1], toggle: 1, active: [0, 1] },
  { skipped: [0, 2], toggle: 1, active: [1] },
  { skipped: [], toggle: 3, active: [0, 1, 2] },
])('toggling step $toggle with $skipped skipped leaves $active', ({ skipped, toggle, active }) => {
  expect(activeOrder(toggleStep({ skipped }, 3, toggle), 3)).toEqual(active);
});

test.each([
  { step: 3, offset: -1, order: [0, 1, 3, 2] },
  { step: 0, offset: 1, order: [1, 0, 2, 3] },
  { step: 0, offset: -1, order: [0, 1, 2, 3] },
  { step: 3, offset: 1, order: [0, 1, 2, 3] },
  { step: 4, offset: 1, order: [0, 1, 2, 3] },
])('moving step $step by $offset gives $order', ({ step, offset, order }) => {
  expect(moveStep({ skipped: [2] }, 4, step, offset)).toEqual({ order, skipped: [2] });
});

test.each([
  { stored: undefined, kept: {} },
  { stored: [], kept: {} },
  {
    stored: { restSeconds: 20, countdownSeconds: 5, autoAdvance: 'no' },
    kept: { countdownSeconds: 5 },
  },
  { stored: { restSeconds: '10', keepAwake: false }, kept: { keepAwake: false } },
  { stored: { restSeconds: 0 }, kept: { restSeconds: 0 } },
])('of the preferences $stored, $kept replaces the defaults', ({ stored, kept }) => {
  expect(normalizePreferences(stored)).toEqual({ ...DEFAULT_WORKOUT_PREFERENCES, ...kept });
});

test.each([
  { intensity: 'light', minutes: 6, lowKcal: 15, highKcal: 25 },
  { intensity: 'vigorous', minutes: 5, lowKcal: 30, highKcal: 45 },
  { intensity: 'moderate', minutes: 20, lowKcal: 80, highKcal: 130 },
  { intensity: 'light', minutes: 1, lowKcal: 5, highKcal: 5 },
] as const)('$minutes $intensity minutes use $lowKcal to $highKcal kcal', (row) => {
  const { intensity, minutes, ...estimate } = row;
  expect(estimateEffort(intensity, minutes)).toMatchObject(estimate);
});

test('adds up estimates with the same rounding, ignoring unknown ones', () => {
  const estimates = [estimateEffort('moderate', 20), null, estimateEffort('light', 6)];
  expect(sumEffort(estimates)).toEqual({ lowKcal: 95, highKcal: 160, met: 3.05, isEstimate: true });
  expect(sumEffort([null])).toBeNull();
});

test.each([0, -5, Number.NaN])('gives no estimate for %s minutes', (minutes) => {
  expect(estimateEffort('light', minutes)).toBeNull();
});
