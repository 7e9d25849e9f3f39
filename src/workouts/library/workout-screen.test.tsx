// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { EXERCISES } from '@/catalogue';
import type { AppContextValue } from '@/screen/use-app';
import { MemoryStore } from '@/store/memory-store';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import type { TestStore } from '@/testing/stores';
import { WorkoutScreen } from './workout-screen';

// Enough for a list that is not drawn at once.
vi.mock('@/catalogue', async (load) => {
  const catalogue = await load<typeof import('@/catalogue')>();
  return { ...catalogue, EXERCISES: catalogue.EXERCISES.slice(0, 6) };
});

const ownerId = 'owner-1';
const [workout] = EXERCISES;
const name = workout?.name ?? '';

async function show(given: Partial<AppContextValue> = {}) {
  const store: TestStore = new MemoryStore();
  const app = {
    store,
    plannedWorkoutId: 'taichi-open-close',
    ...given,
  };
  const screenOf = (change: Partial<AppContextValue>) => (
    <TestApp app={{ ...app, ...change }}>
      <WorkoutScreen />
    </TestApp>
  );
  const { rerender } = render(screenOf({}));
  await screen.findByText('איך בא לך לזוז היום?');
  return { ...app, store, change: (next: Partial<AppContextValue>) => rerender(screenOf(next)) };
}

const press = (label: string | RegExp) =>
  fireEvent.click(screen.getAllByRole('button', { name: label })[0] as HTMLElement);

test('the workout that was left is the first thing to press', async () => {
  const { store, change } = await show();
  fireEvent.click(await screen.findByRole('button', { name: 'לצפייה באימון ולהתחלה' }));
  expect(router.push).toHaveBeenLastCalledWith('/workout/taichi-open-close');

  const session = { id: 's', ownerId, workoutId: workout?.id, currentStepIndex: 2 };
  await store.upsert('workout_session', { ...session, state: 'paused' });
  change({ version: 1 });

  const button = await screen.findByRole('button', { name: 'המשך האימון' });
  // A button takes its new press a moment after its new name.
  await vi.waitFor(() => {
    fireEvent.click(button);
    expect(router.push).toHaveBeenLastCalledWith(`/workout/${workout?.id}?sessionId=s`);
  });
  expect(screen.getByText(/^שלב 3 מתוך 5: /)).toBeTruthy();
});

test('the library is there also when it cannot be read what was left', async () => {
  const store = new MemoryStore();
  vi.spyOn(store, 'all').mockRejectedValueOnce(new Error('disk full'));
  await show({ store });
  press('ניסיון חוזר');
  expect(await screen.findByText('האימון של היום')).toBeTruthy();
});

test('a search that finds nothing leads back to everything', async () => {
  await show();
  press(/^גומיות/);
  expect(screen.getByText('איזה סוג גומייה ואיך היא מעוגנת?')).toBeTruthy();
  press('עד 10 דקות');
  fireEvent.change(screen.getByLabelText('חיפוש בספריית האימונים'), {
    target: { value: 'כדורגל' },
  });
  expect(screen.getByText('0 אימונים לבחירה')).toBeTruthy();

  press('הצגת כל האימונים');
  expect(screen.getByText('6 אימונים לבחירה')).toBeTruthy();
  expect(screen.queryByText('איזה סוג גומייה ואיך היא מעוגנת?')).toBeNull();
});

test('all workouts come, a few at a time', async () => {
  await show();
  const last = EXERCISES.at(-1)?.name ?? '';
  expect(await screen.findByLabelText(new RegExp(`^${last}, `))).toBeTruthy();
});

test('a workout is kept at hand with its heart, and a heart that could not be kept says so', async () => {
  const updateSettings = vi.fn(async () => undefined);
  const { change } = await show({ updateSettings });
  fireEvent.click(await screen.findByRole('button', { name: `שמירה למועדפים: ${name}` }));
  const workoutFavoritesByOwner = { [ownerId]: [workout?.id ?? ''] };
  expect(updateSettings).toHaveBeenCalledWith({ workoutFavoritesByOwner });

  change({ settings: { ...DEFAULT_SETTINGS, workoutFavoritesByOwner } });
  press('המועדפים שלי');
  expect(screen.getByText('אימון אחד לבחירה')).toBeTruthy();

  updateSettings.mockRejectedValueOnce(new Error('disk full'));
  await vi.waitFor(() => {
    press(`הסרה מהמועדפים: ${name}`);
    expect(updateSettings).toHaveBeenCalledTimes(2);
  });
  expect(await screen.findByText('לא הצלחנו לשמור את השינוי. אפשר לנסות שוב.')).toBeTruthy();
});

test('the example person has nothing to go on with, and keeps no favourites', async () => {
  const updateSettings = vi.fn(async () => undefined);
  await show({ updateSettings, session: { ownerId, groupId: '', isDemo: true } });
  fireEvent.click(await screen.findByRole('button', { name: `שמירה למועדפים: ${name}` }));
  expect(screen.queryByText('האימון של היום')).toBeNull();
  expect(updateSettings).not.toHaveBeenCalled();
});
