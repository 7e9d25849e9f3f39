// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { AppHeader, SubScreenHeader } from './headers';

beforeEach(() => vi.clearAllMocks());

const show = (header: ReactElement, isDemo = false) =>
  render(
    <TestApp app={{ session: { ownerId: 'owner-1', groupId: '', isDemo } }}>{header}</TestApp>,
  );

const back = () => fireEvent.click(screen.getByRole('button', { name: 'חזרה' }));

test('back goes where the person came from', () => {
  show(<SubScreenHeader title="שינה" />);
  back();
  expect(router.back).toHaveBeenCalledOnce();
  expect(router.replace).not.toHaveBeenCalled();
});

test.each([
  { isDemo: false, home: '/' },
  { isDemo: true, home: '/login' },
])('back from the first screen leads to $home, and does not return', ({ isDemo, home }) => {
  router.canGoBack.mockReturnValueOnce(false);
  show(<SubScreenHeader title="שינה" />, isDemo);
  back();
  expect(router.back).not.toHaveBeenCalled();
  expect(router.replace).toHaveBeenCalledWith(home);
});

test('a screen that takes care of leaving is not left', () => {
  const onBack = vi.fn();
  show(<SubScreenHeader title="ארוחה" onBack={onBack} />);
  back();
  expect(onBack).toHaveBeenCalledOnce();
  expect(router.back).not.toHaveBeenCalled();
});

test.each([true, false])('the example profile says so: %s', (isDemo) => {
  show(<SubScreenHeader title="משקל" />, isDemo);
  expect(screen.queryByText('פרופיל לדוגמה') !== null).toBe(isDemo);
  cleanup();
  show(<AppHeader />, isDemo);
  expect(screen.queryByText('פרופיל לדוגמה') !== null).toBe(isDemo);

  fireEvent.click(screen.getByRole('button', { name: 'פתיחת הפרופיל' }));
  expect(router.push).toHaveBeenCalledWith(isDemo ? '/login' : '/profile');
});
