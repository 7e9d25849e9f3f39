// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import type { ProfileRow } from '@/store/tables/profile';
import { TestApp } from '@/testing/app';
import { ALL_SECTIONS, PRIMARY_TABS } from './sections';
import { OvraTabBar } from './tab-bar';

const names = [...PRIMARY_TABS, 'more'];
const routes = names.map((name) => ({ key: `${name}-1`, name }));

function show(focused: string, { smoker = false, prevented = false, isDemo = false } = {}) {
  const emit = vi.fn(() => ({ defaultPrevented: prevented }));
  const dispatchSync = vi.fn();
  const bar = {
    state: { routes, index: routes.findIndex(({ name }) => name === focused) },
    descriptors: { [`${focused}-1`]: { navigation: { dispatchSync }, options: {} } },
    emitter: { emit },
  } as unknown as BottomTabBarProps;
  const profile = { ownerId: 'owner-1', flags: smoker ? ['smoker'] : [] } as unknown as ProfileRow;
  render(
    <TestApp app={{ profile, session: { ownerId: 'owner-1', groupId: '', isDemo } }}>
      <OvraTabBar {...bar} />
    </TestApp>,
  );
  return { emit, dispatchSync };
}

const tabs = (which = {}) =>
  screen.queryAllByRole('tab', which).map((tab) => tab.getAttribute('aria-label'));

test('opens the tab that is pressed', () => {
  const { dispatchSync } = show('index');
  expect(tabs({ selected: true })).toEqual([he.tabs.today]);
  fireEvent.click(screen.getByTestId('tab-workout'));
  expect(dispatchSync).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ payload: expect.objectContaining({ name: 'workout' }) }),
  );
});

test('stays on the tab when its screen prevents the press', () => {
  const { dispatchSync } = show('index', { prevented: true });
  fireEvent.click(screen.getByTestId('tab-workout'));
  expect(dispatchSync).not.toHaveBeenCalled();
});

test('only emits tabPress when the open tab is pressed', () => {
  const { emit, dispatchSync } = show('index');
  fireEvent.click(screen.getByTestId('tab-index'));
  expect(emit).toHaveBeenCalledWith(
    expect.objectContaining({ type: 'tabPress', target: 'index-1' }),
  );
  expect(dispatchSync).not.toHaveBeenCalled();
});

test.each([
  { focused: 'more', smoker: true },
  { focused: 'smoking-tab', smoker: false },
])('selects no tab on $focused when the bar does not show it', ({ focused, smoker }) => {
  show(focused, { smoker });
  expect(tabs({ selected: true })).toEqual([]);
});

test('shows all sections to smokers, and all but smoking to others', () => {
  const all = ALL_SECTIONS.map(({ label }) => label);
  show('index', { smoker: true });
  expect(tabs()).toEqual(all);
  for (const nonSmoker of [{}, { smoker: true, isDemo: true }]) {
    cleanup();
    show('index', nonSmoker);

    expect(tabs()).toEqual(all.filter((label) => label !== he.tabs.smoking));
  }
});
