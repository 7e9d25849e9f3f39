// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { getMealPhotoVisibility, setMealPhotoVisibility } from '@/api/sharing';
import { TestApp } from '@/testing/app';
import { MealGroupPhotoPermission } from './meal-group-photo-permission';

vi.mock('@/api/sharing');

test('the permission can be taken back while groups are still being told of it', async () => {
  let allowed = false;
  vi.mocked(getMealPhotoVisibility).mockImplementation(async () => allowed);
  vi.mocked(setMealPhotoVisibility).mockImplementation(async (value) => {
    allowed = value;
    return value;
  });
  const syncGroupSharing = () => new Promise<undefined>(() => undefined);
  render(
    <TestApp app={{ syncGroupSharing }}>
      <MealGroupPhotoPermission disabled={false} />
    </TestApp>,
  );
  await screen.findByText(/^הצגת תמונות בקבוצות כבויה/);
  await userEvent.click(screen.getByRole('switch'));
  await userEvent.click(await screen.findByRole('switch', { checked: true }));
  await screen.findByText(/^הצגת תמונות בקבוצות כבויה/);
  expect(allowed).toBe(false);
});
