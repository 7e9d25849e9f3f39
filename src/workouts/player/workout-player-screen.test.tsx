// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { type PropsWithChildren, useState } from 'react';
import { beforeEach, expect, test } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { type AppSettings, DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';
import type { TestStore } from '@/testing/stores';
import { WorkoutPlayerScreen } from './workout-player-screen';

const ownerId = 'owner-1';
// Its figure is drawn, and needs no file.
const id = 'chair-shoulder-release';

let store: TestStore;
beforeEach(() => {
  store = new MemoryStore();
});

/** An application that keeps what people choose. */
function App({ children }: PropsWithChildren) {
  const [settings, setSettings] = useState<AppSettings>(DEFAULT_SETTINGS);
  const updateSettings = async (patch: Partial<AppSettings>) =>
    setSettings((known) => ({ ...known, ...patch }));
  return <TestApp app={{ store, settings, updateSettings }}>{children}</TestApp>;
}

function open(params: Record<string, string> = {}) {
  openAt(`/workout/${id}`, { id, ...params });
  render(<WorkoutPlayerScreen />, { wrapper: App });
}

const press = async (name: string | RegExp) =>
  fireEvent.click(await screen.findByRole('button', { name }));

test('only the steps that somebody wants are done, in their order', async () => {
  open();
  await press('התאמת התרגילים, המנוחות והקול');
  await press('דילוג: גלגול כתפיים לאחור');
  await press('מטה: קירוב שכמות');
  await press(/^מנוחה בין שלבים: בלי/);
  await press('הבנתי, להמשיך בכל זאת');
  // A button takes its new press a moment after its new name.
  await waitFor(async () => {
    await press('מתחילים');
    expect(await store.count('workout_session', { ownerId })).toBe(1);
  });

  await screen.findByText('שלב 1 מתוך 4');
  expect(screen.getByRole('heading', { name: 'הטיית הצוואר לצד' })).toBeTruthy();
  await press('השהיה');
  expect(await screen.findByText('לוקחים רגע')).toBeTruthy();
  expect(screen.getByTestId('workout-complete-step')).toHaveProperty('disabled', true);
  await press('עצירה');

  const steps = await screen.findAllByRole('checkbox');
  expect(steps).toHaveLength(4);
  expect(within(steps[0] as HTMLElement).getByText('קירוב שכמות')).toBeTruthy();
  fireEvent.click(steps[0] as HTMLElement);
  expect(await screen.findByText('25%')).toBeTruthy();
  await press('סיום ואישור');
  expect(await screen.findByText('1 מתוך 4 שלבים')).toBeTruthy();
  await press('סיום');
  expect(router.dismissTo).toHaveBeenCalledWith('/');
});

test('a workout that cannot be found again says so, and can be tried again', async () => {
  open({ sessionId: 's' });
  await screen.findByText('לא הצלחנו לשחזר את האימון. אפשר לנסות שוב.');
  const session = { id: 's', ownerId, workoutId: id, state: 'paused', currentStepIndex: 2 };
  await store.upsert('workout_session', { ...session, accumulatedMs: 61_000, completedUnits: 2 });
  await press('ניסיון חוזר');
  expect(await screen.findByText('שלב 3 מתוך 5')).toBeTruthy();
  expect(screen.getByText('צריך לאשר מחדש את השלבים שבוצעו')).toBeTruthy();
  expect(screen.getByText(/01:01/)).toBeTruthy();
});

test('an address of no workout says so', async () => {
  open({ id: 'unknown' });
  expect(await screen.findByText('משהו השתבש')).toBeTruthy();
});
