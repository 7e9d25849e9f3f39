// @vitest-environment jsdom

import { act, render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { buildFoodBarcodeReturnHref, FoodBarcodeScreen } from './barcode-screen';
import '@/platform/pretend-phone';
import { foodLibrary } from '@/i18n/he/food-library';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';

test.each([
  [{ date: '2026-03-01', slot: 'lunch' }, '/food?barcode=7290&date=2026-03-01&slot=lunch'],
  [{ date: '2026-03-01', slot: 'brunch' }, '/food?barcode=7290'],
  [{ date: '2026-03-02', slot: 'lunch' }, '/food?barcode=7290'],
])('returns to the food library with the code and the meal of %o', (params, address) => {
  expect(buildFoodBarcodeReturnHref('7290', params, '2026-03-01')).toBe(address);
});

test('ignores an invalid code, and returns once with the first valid one', async () => {
  const phone = window.pretendPhone;
  phone?.permissions.set('camera', 'granted');
  openAt('/food/barcode');
  render(
    <TestApp>
      <FoodBarcodeScreen />
    </TestApp>,
  );
  await screen.findByText(foodLibrary.manualBarcode);
  await expect.poll(() => phone?.camera.isLooking()).toBe(true);
  act(() => phone?.camera.showBarcode('AB-123'));
  expect(screen.getByText(foodLibrary.barcodeInvalid)).toBeTruthy();

  const field = screen.getByLabelText(foodLibrary.barcodePlaceholder);
  await userEvent.type(field, '729 000-1');
  expect(field).toHaveProperty('value', '7290001');
  act(() => phone?.camera.showBarcode('7290000100029'));
  await userEvent.click(screen.getByRole('button', { name: foodLibrary.searchAction }));
  expect(router.dismissTo.mock.calls).toEqual([['/food?barcode=7290000100029']]);
});
