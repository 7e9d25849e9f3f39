// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { getActiveGoals, setManualGoal } from '@/store/goals';
import { MemoryStore } from '@/store/memory-store';
import { saveProfile } from '@/store/profile';
import { DEFAULT_CONTAINERS, DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { GoalsScreen } from './goals-screen';

const [cup] = DEFAULT_CONTAINERS;
const settings = { ...DEFAULT_SETTINGS, containers: [{ ...cup, volumeMl: 250 }] };
const store = new MemoryStore();
const { common, goals, hydration, profile: names } = he;
const ownerId = 'owner-1';

test('saves the last of several quick choices as the water target, and clears it', async () => {
  render(
    <TestApp app={{ store, settings }}>
      <GoalsScreen />
    </TestApp>,
  );
  const choice = async (cups: number) =>
    screen.findByRole('button', { name: `${cups} ${hydration.cupsUnit}` });
  for (const cups of [6, 12, 8]) fireEvent.click(await choice(cups));
  await screen.findByText(`${goals.waterTargetCurrent} 2,000 ${hydration.ml}`);
  expect((await choice(8)).getAttribute('aria-pressed')).toBe('true');
  expect(await getActiveGoals(store, 'owner-1')).toMatchObject([{ domain: 'water', value: 2000 }]);

  const clear = screen.getByRole('button', { name: he.goals.waterTargetClear });
  await waitFor(() => expect(clear.hasAttribute('disabled')).toBe(false));
  fireEvent.click(clear);
  expect(await screen.findAllByText(he.goals.waterTargetNone)).not.toEqual([]);
  expect(await getActiveGoals(store, 'owner-1')).toEqual([]);
});

test('offers the water target, but no average, to people who may have to limit fluids', async () => {
  const store = new MemoryStore();
  await setManualGoal(store, { ownerId, domain: 'water', value: 1500, unit: 'ml' });
  const changes = {
    ownerId,
    ageYears: 70,
    weightKg: 82,
    weightMeasuredAt: '2026-03-01',
    flags: ['fluidRestriction'],
  };
  const profile = await saveProfile(store, changes, 'Asia/Jerusalem');
  render(
    <TestApp app={{ store, profile, settings: { ...settings, hideNumbers: true } }}>
      <GoalsScreen />
    </TestApp>,
  );
  await screen.findByText(`${goals.waterTargetCurrent} 1,500 ${hydration.ml}`);

  expect(screen.queryByText(goals.waterTargetBody)).toBeNull();
  await screen.findByText('82\u201398', { exact: false });

  // One card is expanded at a time, energy at first.
  const expanded = () =>
    screen.getAllByRole('button', { expanded: true }).map(({ ariaLabel }) => ariaLabel);
  expect(expanded()).toEqual([goals.energy]);
  expect(screen.getByText(names.activityLevel)).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: goals.water }));
  expect(expanded()).toEqual([goals.water]);
  await screen.findByText(names.flag.fluidRestriction);
});

test.each([
  { flags: ['smoker'], isNamed: true },
  { flags: ['pregnancy'], isNamed: false },
])('with the flags $flags, the text names the average: $isNamed', async ({ flags, isNamed }) => {
  const store = new MemoryStore();
  const profile = await saveProfile(store, { ownerId, flags }, 'Asia/Jerusalem');
  render(
    <TestApp app={{ store, profile }}>
      <GoalsScreen />
    </TestApp>,
  );
  await screen.findByText(goals.waterTargetTitle);
  expect(screen.queryByText(goals.waterTargetBody) !== null).toBe(isNamed);
});

test('marks the goals of the example owner, who cannot set a target', async () => {
  const store = new MemoryStore();
  await setManualGoal(store, { ownerId, domain: 'steps', value: 8000, unit: 'steps' });
  render(
    <TestApp app={{ store, session: { ownerId, groupId: '', isDemo: true } }}>
      <GoalsScreen />
    </TestApp>,
  );
  await screen.findByText(common.exampleOnly);
  expect(screen.queryByText(goals.setManual)).toBeNull();
});
