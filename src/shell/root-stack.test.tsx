// @vitest-environment jsdom
import { globSync } from 'node:fs';
import { render, screen, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import type { TonightState } from '@/sleep/tonight/use-tonight';
import { MemoryStore } from '@/store/memory-store';
import { TestApp, testApp } from '@/testing/app';
import { router } from '@/testing/router';
import { RootStack } from './root-stack';

vi.mock('expo-router', async (original) => {
  const Stack = ({ children }: PropsWithChildren) => children;
  Stack.Protected = ({ guard, children }: PropsWithChildren<{ guard: boolean }>) => (
    <div data-testid={guard ? 'open' : 'closed'}>{children}</div>
  );
  Stack.Screen = ({ name }: { name: string }) => `<${name}>`;
  return { ...(await original<object>()), Stack };
});

/** The screen's name in the stack, where a route group such as "(tabs)" is one screen. */
const screenOf = (file: string) => /^\(\w+\)/.exec(file)?.[0] ?? file.replace('.tsx', '');
const files = globSync('**/[!_+]*.tsx', { cwd: 'src/routes' }).map((file) =>
  file.replaceAll('\\', '/'),
);
const screens = [...new Set(files.map(screenOf))].sort();

const OPEN_TO_ALL = [
  'group/[groupId]',
  'group/join',
  'screen-time/index',
  'supplements/index',
  'weight/index',
];

test.each([
  { who: 'a signed-out user', isDemo: true, open: ['(auth)', ...OPEN_TO_ALL] },
  { who: 'a new account', isDemo: false, open: ['onboarding/index', ...OPEN_TO_ALL] },
])('lets $who open only $open', ({ isDemo, open }) => {
  const session = { ownerId: 'owner-1', groupId: '', isDemo };
  render(
    <TestApp app={{ session, needsOnboarding: !isDemo, store: new MemoryStore() }}>
      <RootStack />
    </TestApp>,
  );

  const closed = screen.getAllByTestId('closed').map(({ textContent }) => textContent);
  expect(screens.filter((name) => !closed.join().includes(`<${name}>`))).toEqual(open.sort());
});

test('opens the ringing alarm after a start, once the stack is mounted', async () => {
  const ringing = { id: 'work' } as unknown as NonNullable<TonightState['ringing']>;
  const tonight = { ...testApp().tonight, ringing };
  const wasMounted: boolean[] = [];
  router.push.mockImplementation(() => wasMounted.push(screen.queryAllByTestId('open').length > 0));
  render(
    <TestApp app={{ tonight, store: new MemoryStore() }}>
      <RootStack />
    </TestApp>,
  );
  await waitFor(() => expect(router.push).toHaveBeenCalledExactlyOnceWith('/sleep'));
  expect(wasMounted).toEqual([true]);
});
