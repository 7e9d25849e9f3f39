// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { expect, test, vi } from 'vitest';
import { PRIMARY_TABS } from '@/screen/navigation';
import type { ProfileRow } from '@/store/tables/profile';
import { TestApp } from '@/testing/app';
import { OvraTabBar } from './tab-bar';

const routes = [...PRIMARY_TABS, 'more'].map((name) => ({ key: `${name}-1`, name }));

function show(focused: string, { smoker = false, prevented = false } = {}) {
  const emit = vi.fn(() => ({ defaultPrevented: prevented }));
  const dispatchSync = vi.fn();
  const bar = {
    state: { routes, index: routes.findIndex(({ name }) => name === focused) },
    descriptors: { [`${focused}-1`]: { navigation: { dispatchSync }, options: {} } },
    emitter: { emit },
  } as unknown as BottomTabBarProps;
  const profile = { ownerId: 'owner-1', flags: smoker ? ['smoker'] : [] } as unknown as ProfileRow;
  render(
    <TestApp app={{ profile }}>
      <OvraTabBar {...bar} />
    </TestApp>,
  );
  return { emit, dispatchSync };
}

const activeTabs = () =>
  screen.getAllByRole('tab', { selected: true }).map((tab) => tab.getAttribute('aria-label'));

test('another tab opens', () => {
  const free = show('index');
  expect(activeTabs()).toEqual(['index']);
  fireEvent.click(screen.getByTestId('tab-workout'));
  expect(free.dispatchSync).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ payload: expect.objectContaining({ name: 'workout' }) }),
  );
});

test('a screen can hold the person back', () => {
  const held = show('index', { prevented: true });
  fireEvent.click(screen.getByTestId('tab-workout'));
  expect(held.dispatchSync).not.toHaveBeenCalled();
});

test('pressing the tab that is open tells its screen and goes nowhere', () => {
  const { emit, dispatchSync } = show('index');
  fireEvent.click(screen.getByTestId('tab-index'));
  expect(emit).toHaveBeenCalledWith(
    expect.objectContaining({ type: 'tabPress', target: 'index-1' }),
  );
  expect(dispatchSync).not.toHaveBeenCalled();
});

test.each([
  { focused: 'more', smoker: true, tabs: 12 },
  { focused: 'smoking-tab', smoker: false, tabs: 11 },
])('no tab is active on $focused when the bar does not offer it', ({ focused, smoker, tabs }) => {
  show(focused, { smoker });
  expect(screen.getAllByRole('tab')).toHaveLength(tabs);
  expect(screen.queryAllByRole('tab', { selected: true })).toEqual([]);
});
