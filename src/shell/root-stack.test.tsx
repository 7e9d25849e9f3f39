// @vitest-environment jsdom
import { globSync } from 'node:fs';
import { render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { RootStack } from './root-stack';

vi.mock('expo-router', async (original) => {
  const Stack = ({ children }: PropsWithChildren) => children;
  Stack.Protected = ({ guard, children }: PropsWithChildren<{ guard: boolean }>) => (
    <div data-testid={guard ? 'open' : 'closed'}>{children}</div>
  );
  Stack.Screen = ({ name }: { name: string }) => `<${name}>`;
  return { ...(await original<object>()), Stack };
});

/** A group of screens counts as one. */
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
  { who: 'a stranger', isDemo: true, open: ['(auth)', ...OPEN_TO_ALL] },
  { who: 'a new person', isDemo: false, open: ['onboarding/index', ...OPEN_TO_ALL] },
])('$who may open $open, and no other screen', ({ isDemo, open }) => {
  const session = { ownerId: 'somebody', groupId: '', isDemo };
  render(
    <TestApp app={{ session, needsOnboarding: !isDemo, store: new MemoryStore() }}>
      <RootStack />
    </TestApp>,
  );

  const closed = screen.getAllByTestId('closed').map(({ textContent }) => textContent);
  expect(screens.filter((name) => !closed.join().includes(`<${name}>`))).toEqual(open.sort());
});
