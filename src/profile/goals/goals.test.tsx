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

test('of quick choices the last one is the target, until it is taken back', async () => {
  render(
    <TestApp app={{ store, settings }}>
      <GoalsScreen />
    </TestApp>,
  );
  const choice = async (cups: number) => screen.findByRole('button', { name: `${cups} כוסות` });
  for (const cups of [6, 12, 8]) fireEvent.click(await choice(cups));
  await screen.findByText('היעד שלך: 2.0 ליטר');
  await screen.findByText('0 מתוך 2.0 ליטר');
  expect((await choice(8)).getAttribute('aria-pressed')).toBe('true');
  expect(await getActiveGoals(store, 'owner-1')).toMatchObject([{ domain: 'water', value: 2000 }]);

  const clear = screen.getByRole('button', { name: he.goals.waterTargetClear });
  await waitFor(() => expect(clear.hasAttribute('disabled')).toBe(false));
  fireEvent.click(clear);
  await screen.findByText(he.goals.waterTargetNone);
  expect(await getActiveGoals(store, 'owner-1')).toEqual([]);
});

test('who has to limit what they drink is led to no amount, whatever they once chose', async () => {
  const store = new MemoryStore();
  const ownerId = 'owner-1';
  await setManualGoal(store, { ownerId, domain: 'water', value: 2000, unit: 'ml' });
  const profile = await saveProfile(store, { ownerId, flags: ['heartFailure'] }, 'Asia/Jerusalem');
  render(
    <TestApp app={{ store, settings, profile }}>
      <GoalsScreen />
    </TestApp>,
  );
  await screen.findByText(he.uiSettings.noPersonalGoal);
  expect(screen.queryByText(/כוסות|2\.0 ליטר/)).toBeNull();
});
