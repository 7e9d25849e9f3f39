// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { EXERCISES, type Exercise } from '@/catalogue';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import type { AppContextValue } from '@/screen/use-app';
import { MemoryStore } from '@/store/memory-store';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import type { TestStore } from '@/testing/stores';
import { WorkoutScreen } from './workout-screen';

// More than the first batch of the progressively rendered list.
vi.mock('@/catalogue', async (load) => {
  const catalogue = await load<typeof import('@/catalogue')>();
  return { ...catalogue, EXERCISES: catalogue.EXERCISES.slice(0, 6) };
});

const { common, profile, workout, workoutFavorites, workoutJourney, workoutLibrary } = he;
const ownerId = 'owner-1';
const [firstWorkout] = EXERCISES as [Exercise];

async function show(overrides: Partial<AppContextValue> = {}) {
  const store: TestStore = new MemoryStore();
  const app = { store, plannedWorkoutId: 'taichi-open-close', ...overrides };
  const screenWith = (change: Partial<AppContextValue>) => (
    <TestApp app={{ ...app, ...change }}>
      <WorkoutScreen />
    </TestApp>
  );
  const { rerender } = render(screenWith({}));
  await screen.findByText(workoutLibrary.chooseStyle);
  return { ...app, store, change: (next: Partial<AppContextValue>) => rerender(screenWith(next)) };
}

const press = (label: string | RegExp) =>
  fireEvent.click(screen.getAllByRole('button', { name: label })[0] as HTMLElement);

test('offers the planned workout first, and an unfinished one before it', async () => {
  const { store, change } = await show();
  fireEvent.click(await screen.findByRole('button', { name: workoutJourney.dailyAction }));
  expect(router.push).toHaveBeenLastCalledWith('/workout/taichi-open-close');

  const session = { id: 's', ownerId, workoutId: firstWorkout.id, currentStepIndex: 2 };
  await store.upsert('workout_session', { ...session, state: 'paused' });
  change({ version: 1 });

  const button = await screen.findByRole('button', { name: workoutJourney.continueAction });
  // react-native-web replaces the press handler in an effect, after rendering the new label.
  await vi.waitFor(() => {
    fireEvent.click(button);
    expect(router.push).toHaveBeenLastCalledWith(`/workout/${firstWorkout.id}?sessionId=s`);
  });
  const { length: total, 2: step } = firstWorkout.steps;
  const progress = { current: 3, total, title: step?.title ?? '' };
  expect(screen.getByText(fill(workoutJourney.currentStep, progress))).toBeTruthy();
});

test('shows the library, and a retry, when the sessions cannot be read', async () => {
  const store = new MemoryStore();
  vi.spyOn(store, 'all').mockRejectedValueOnce(new Error('disk full'));
  await show({ store });
  press(common.retry);
  expect(await screen.findByText(workoutJourney.dailyTitle)).toBeTruthy();
});

test('resets all filters when a search finds nothing', async () => {
  await show();
  press(new RegExp(`^${workout.filterBands}`));
  expect(screen.getByText(profile.equipmentBandsTypeHint)).toBeTruthy();
  press(workoutLibrary.shortWorkouts);
  fireEvent.change(screen.getByLabelText(workoutLibrary.searchLabel), {
    target: { value: 'כדורגל' },
  });
  expect(screen.getByText(fill(workoutLibrary.results, { count: 0 }))).toBeTruthy();

  press(workoutLibrary.resetFilters);
  expect(screen.getByText(fill(workoutLibrary.results, { count: 6 }))).toBeTruthy();
  expect(screen.queryByText(profile.equipmentBandsTypeHint)).toBeNull();
});

test('renders the whole list, batch by batch', async () => {
  await show();
  const last = EXERCISES.at(-1)?.name ?? '';
  expect(await screen.findByLabelText(new RegExp(`^${last}, `))).toBeTruthy();
});

test('saves a favourite, filters by favourites, and reports a failed save', async () => {
  const updateSettings = vi.fn(async () => undefined);
  const { change } = await show({ updateSettings });
  const labelled = (action: string) => `${action}: ${firstWorkout.name}`;
  fireEvent.click(await screen.findByRole('button', { name: labelled(workoutFavorites.save) }));
  const workoutFavoritesByOwner = { [ownerId]: [firstWorkout.id] };
  expect(updateSettings).toHaveBeenCalledWith({ workoutFavoritesByOwner });

  change({ settings: { ...DEFAULT_SETTINGS, workoutFavoritesByOwner } });
  press(workoutFavorites.filter);
  expect(screen.getByText(fill(workoutLibrary.results, { count: 1 }))).toBeTruthy();

  updateSettings.mockRejectedValueOnce(new Error('disk full'));
  await vi.waitFor(() => {
    press(labelled(workoutFavorites.remove));
    expect(updateSettings).toHaveBeenCalledTimes(2);
  });
  expect(await screen.findByText(workoutFavorites.saveFailed)).toBeTruthy();
});

test('offers the demo owner no workout to continue, and saves no favourites', async () => {
  const updateSettings = vi.fn(async () => undefined);
  await show({ updateSettings, session: { ownerId, groupId: '', isDemo: true } });
  const save = `${workoutFavorites.save}: ${firstWorkout.name}`;
  fireEvent.click(await screen.findByRole('button', { name: save }));
  expect(screen.queryByText(workoutJourney.dailyTitle)).toBeNull();
  expect(updateSettings).not.toHaveBeenCalled();
});
