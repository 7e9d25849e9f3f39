// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { getMealPhotoVisibility, setMealPhotoVisibility } from '@/api/sharing';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { MealGroupPhotoPermission } from './meal-group-photo-permission';

// Replaces the module's functions with stubs. Each test then backs them with a local `allowed`,
// which plays the server's stored value.
vi.mock('@/api/sharing');

test('counts a choice as saved when only the answer was lost', async () => {
  let allowed = false;
  vi.mocked(getMealPhotoVisibility).mockImplementation(async () => allowed);
  vi.mocked(setMealPhotoVisibility).mockImplementation(async (value) => {
    // The value is stored before the error is thrown: the write has happened and only its answer
    // is missing. Reading it back then gives the requested value.
    allowed = value;
    throw new Error('timeout');
  });
  render(
    <TestApp>
      <MealGroupPhotoPermission disabled={false} />
    </TestApp>,
  );
  // This text appears only after the first read has returned false. Until then the switch is
  // disabled, and a click would do nothing.
  await screen.findByText(he.meal.groupPhotoPermissionOff);
  await userEvent.click(screen.getByRole('switch'));
  await screen.findByRole('switch', { checked: true });
  expect(screen.queryByText(he.meal.groupPhotoPermissionLoadFailed)).toBeNull();
});

test('can be switched off again while the synchronisation is running', async () => {
  let allowed = false;
  vi.mocked(getMealPhotoVisibility).mockImplementation(async () => allowed);
  vi.mocked(setMealPhotoVisibility).mockImplementation(async (value) => {
    allowed = value;
    return value;
  });
  // This promise never settles. If the component awaited it, the switch would stay disabled and
  // the second click below would have no effect.
  const syncGroupSharing = () => new Promise<undefined>(() => undefined);
  render(
    <TestApp app={{ syncGroupSharing }}>
      <MealGroupPhotoPermission disabled={false} />
    </TestApp>,
  );
  await screen.findByText(he.meal.groupPhotoPermissionOff);
  await userEvent.click(screen.getByRole('switch'));
  await userEvent.click(await screen.findByRole('switch', { checked: true }));
  await screen.findByText(he.meal.groupPhotoPermissionOff);
  expect(allowed).toBe(false);
});
