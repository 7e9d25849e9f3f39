// @vitest-environment jsdom
import { act, render } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import { pendingGroupInvite, rememberGroupInvite } from '@/groups/pending-invite';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';
import { useStartRedirects } from './use-start-redirects';

const invite = 'ABCD2345';
const toInvite = `/group/join?code=${invite}`;

type Visit = { path: string; isDemo?: boolean; needsOnboarding?: boolean; isAboveTabs?: boolean };

function Redirects() {
  useStartRedirects();
  return null;
}

/** Opens these screens one after another, and returns the redirects from the last one. */
async function redirectsAfter(...visits: Visit[]) {
  const view = render(null);
  for (const visit of visits) {
    const { path, isDemo = false, needsOnboarding = false, isAboveTabs = false } = visit;
    openAt(path);
    router.canDismiss.mockReturnValue(isAboveTabs);
    router.replace.mockClear();
    router.push.mockClear();
    view.rerender(
      <TestApp app={{ needsOnboarding, session: { ownerId: 'owner-1', groupId: '', isDemo } }}>
        <Redirects />
      </TestApp>,
    );
    // Reads run one at a time: once this one has ended, so has that of the hook.
    await act(pendingGroupInvite);
  }
  return [...router.replace.mock.calls, ...router.push.mock.calls].map(([route]) => route);
}

beforeEach(() => sessionStorage.clear());

test.each<{ when: string; visits: Visit[]; routes: string[] }>([
  {
    when: 'the application is opened while signed in',
    visits: [{ path: '/' }],
    routes: [toInvite],
  },
  { when: 'the invite is open', visits: [{ path: '/group/join' }], routes: [] },
  { when: 'the sleep screen is open', visits: [{ path: '/sleep' }], routes: [] },
  { when: 'the sleep tab is open', visits: [{ path: '/sleep-tab' }], routes: [] },
  {
    when: 'a screen with unsaved entries is open',
    visits: [{ path: '/food', isAboveTabs: true }],
    routes: [],
  },
  {
    when: 'that screen was left',
    visits: [{ path: '/food', isAboveTabs: true }, { path: '/journal' }],
    routes: [toInvite],
  },
  {
    when: 'the invite has just been left without an answer',
    visits: [{ path: '/group/join' }, { path: '/' }],
    routes: [],
  },
  {
    when: 'another tab is opened after that',
    visits: [{ path: '/group/join' }, { path: '/' }, { path: '/journal' }],
    routes: [toInvite],
  },
  { when: 'signed out', visits: [{ path: '/', isDemo: true }], routes: [] },
  {
    when: 'there is no profile yet',
    visits: [{ path: '/group/join', needsOnboarding: true }],
    routes: ['/onboarding'],
  },
  {
    when: 'onboarding is open',
    visits: [{ path: '/onboarding', needsOnboarding: true }],
    routes: [],
  },
  {
    when: 'the permissions are open after onboarding',
    visits: [{ path: '/onboarding' }, { path: '/settings/permissions' }],
    routes: [],
  },
])('with a pending invite, redirects to $routes when $when', async (row) => {
  await rememberGroupInvite(invite);
  expect(await redirectsAfter(...row.visits)).toEqual(row.routes);
});

test('does not redirect a signed-out user without an invite', async () => {
  expect(await redirectsAfter({ path: '/enter', isDemo: true })).toEqual([]);
});
