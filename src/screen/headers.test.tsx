// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { AppHeader, SubScreenHeader } from './headers';

const show = (header: ReactElement, isDemo = false) =>
  render(
    <TestApp app={{ session: { ownerId: 'owner-1', groupId: '', isDemo } }}>{header}</TestApp>,
  );

const { a11y, common, meal, sleep } = he;
const back = () => fireEvent.click(screen.getByRole('button', { name: common.back }));

test('goes back to the previous screen', () => {
  show(<SubScreenHeader title={sleep.title} />);
  back();
  expect(router.back).toHaveBeenCalledOnce();
  expect(router.replace).not.toHaveBeenCalled();
});

test.each([
  { isDemo: false, home: '/' },
  { isDemo: true, home: '/login' },
])('replaces the screen by $home when there is no history', ({ isDemo, home }) => {
  router.canGoBack.mockReturnValueOnce(false);
  show(<SubScreenHeader title={sleep.title} />, isDemo);
  back();
  expect(router.back).not.toHaveBeenCalled();
  expect(router.replace).toHaveBeenCalledWith(home);
});

test('calls onBack instead of going back', () => {
  const onBack = vi.fn();
  show(<SubScreenHeader title={meal.editTitle} onBack={onBack} />);
  back();
  expect(onBack).toHaveBeenCalledOnce();
  expect(router.back).not.toHaveBeenCalled();
});

test.each([true, false])('marks data as an example when isDemo is %s', (isDemo) => {
  show(<AppHeader />, isDemo);
  expect(screen.queryByText(common.exampleProfile) !== null).toBe(isDemo);

  fireEvent.click(screen.getByRole('button', { name: a11y.openProfile }));
  expect(router.push).toHaveBeenCalledWith(isDemo ? '/login' : '/profile');
});
