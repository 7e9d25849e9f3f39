// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { type PropsWithChildren, useState } from 'react';
import { beforeEach, expect, test } from 'vitest';
import { type Exercise, getExercise } from '@/catalogue';
import { counted } from '@/i18n/counted';
import { formatClock, formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MemoryStore } from '@/store/memory-store';
import { type AppSettings, DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';
import type { TestStore } from '@/testing/stores';
import { WorkoutPlayerScreen } from './workout-player-screen';

const { common, states, workout, workoutContinuity, workoutLibrary, workoutStudio } = he;
const ownerId = 'owner-1';
// Shown by the drawn figure, which loads no files.
const exercise = getExercise('chair-shoulder-release') as Exercise;
const { id } = exercise;
const titles = exercise.steps.map(({ title }) => title);

let store: TestStore;
beforeEach(() => {
  store = new MemoryStore();
});

/** Applies changed settings, as the application does. */
function App({ children }: PropsWithChildren) {
  const [settings, setSettings] = useState<AppSettings>(DEFAULT_SETTINGS);
  const updateSettings = async (patch: Partial<AppSettings>) =>
    setSettings((current) => ({ ...current, ...patch }));
  return <TestApp app={{ store, settings, updateSettings }}>{children}</TestApp>;
}

function open(params: Record<string, string> = {}) {
  openAt(`/workout/${id}`, { id, ...params });
  render(<WorkoutPlayerScreen />, { wrapper: App });
}

const press = async (name: string | RegExp) =>
  fireEvent.click(await screen.findByRole('button', { name }));
const stepOf = (current: number, total: number) =>
  [workout.player.stepOf, current, common.of, total].join(' ');

test('plays the steps that were chosen, in their order, up to the summary', async () => {
  open();
  await press(workoutLibrary.openSetup);
  await press(`${workout.stepHide}: ${titles[0]}`);
  await press(`${workout.moveDown}: ${titles[1]}`);
  await press(`${workout.restLabel}: ${workout.restOff}`);
  await press(workout.acknowledgeNotReviewed);
  // react-native-web replaces the press handler in an effect, after rendering the new label.
  await waitFor(async () => {
    await press(workout.start);
    expect(await store.count('workout_session', { ownerId })).toBe(1);
  });

  await screen.findByText(stepOf(1, 4));
  expect(screen.getByRole('heading', { name: titles[2] })).toBeTruthy();
  await press(workout.player.pause);
  expect(await screen.findByText(workoutStudio.pausedTitle)).toBeTruthy();
  expect(screen.getByTestId('workout-complete-step')).toHaveProperty('disabled', true);
  await press(workout.player.stop);

  const [first, ...others] = await screen.findAllByRole('checkbox');
  expect(others).toHaveLength(3);
  expect(within(first as HTMLElement).getByText(titles[1] ?? '')).toBeTruthy();
  fireEvent.click(first as HTMLElement);
  expect(await screen.findByText(formatPercent(0.25))).toBeTruthy();
  await press(workout.player.finish);
  expect(await screen.findByText(`1 ${common.of} ${counted(4, 'stages')}`)).toBeTruthy();
  await press(common.done);
  expect(router.dismissTo).toHaveBeenCalledWith('/');
});

test('offers a retry when the session cannot be restored', async () => {
  open({ sessionId: 's' });
  await screen.findByText(workoutContinuity.restoreFailed);
  const session = { id: 's', ownerId, workoutId: id, state: 'paused', currentStepIndex: 2 };
  await store.upsert('workout_session', { ...session, accumulatedMs: 61_000, completedUnits: 2 });
  await press(common.retry);
  expect(await screen.findByText(stepOf(3, 5))).toBeTruthy();
  expect(screen.getByText(workoutContinuity.legacyTitle)).toBeTruthy();
  expect(screen.getByText(new RegExp(formatClock(61)))).toBeTruthy();
});

test('keeps the difficulty when the first letter of the note follows at once', async () => {
  const session = { id: 's', ownerId, workoutId: id, state: 'awaiting-summary' };
  await store.upsert('workout_session', { ...session, currentStepIndex: 0, accumulatedMs: 61_000 });
  open({ sessionId: 's' });
  const hard = await screen.findByRole('button', { name: workout.player.difficultyHard });
  // Together, as a busy phone hands them over.
  act(() => {
    fireEvent.click(hard);
    fireEvent.change(screen.getByLabelText(workout.player.discomfort), { target: { value: 'ב' } });
  });
  await press(workout.player.finish);
  await screen.findByRole('button', { name: common.done });
  expect(await store.get('workout_session', 's')).toMatchObject({
    difficulty: 'hard',
    discomfortNote: 'ב',
  });
});

test('shows an error for an unknown workout', async () => {
  open({ id: 'unknown' });
  expect(await screen.findByText(states.errorTitle)).toBeTruthy();
});
