// @vitest-environment jsdom

import { act, render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { buildFoodBarcodeReturnHref, FoodBarcodeScreen } from './barcode-screen';
import '@/platform/pretend-phone';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';

test.each([
  [{ date: '2026-03-01', slot: 'lunch' }, '/food?barcode=7290&date=2026-03-01&slot=lunch'],
  [{ date: '2026-03-01', slot: 'brunch' }, '/food?barcode=7290'],
  [{ date: '2026-03-02', slot: 'lunch' }, '/food?barcode=7290'],
])('a code goes back for the meal %o', (params, address) => {
  expect(buildFoodBarcodeReturnHref('7290', params, '2026-03-01')).toBe(address);
});

test('a code that is none leaves the camera on; the first real one leads back, and only once', async () => {
  const phone = window.pretendPhone;
  phone?.permissions.set('camera', 'granted');
  openAt('/food/barcode');
  render(
    <TestApp>
      <FoodBarcodeScreen />
    </TestApp>,
  );
  await screen.findByText('הקלדת הברקוד');
  await expect.poll(() => phone?.camera.isLooking()).toBe(true);
  act(() => phone?.camera.showBarcode('AB-123'));
  expect(screen.getByText('יש להזין ברקוד בן 4 עד 18 ספרות')).toBeTruthy();

  const field = screen.getByLabelText('הספרות שמתחת לברקוד');
  await userEvent.type(field, '729 000-1');
  expect(field).toHaveProperty('value', '7290001');
  act(() => phone?.camera.showBarcode('7290000100029'));
  await userEvent.click(screen.getByRole('button', { name: 'חיפוש מוצר' }));
  expect(router.dismissTo.mock.calls).toEqual([['/food?barcode=7290000100029']]);
});
