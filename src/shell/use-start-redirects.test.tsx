// @vitest-environment jsdom
import { act, render } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import { rememberGroupInvite } from '@/groups/pending-invite';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';
import { useStartRedirects } from './use-start-redirects';

const invite = 'ABCD2345';
const toInvite = `/group/join?code=${invite}`;

type Moment = { path: string; signedIn?: boolean; ready?: boolean; needsOnboarding?: boolean };

function Redirects() {
  useStartRedirects();
  return null;
}

/** Goes through the moments and tells where the application led in the last one. */
async function leadsTo(...moments: Moment[]) {
  const drawn = render(null);
  for (const { path, signedIn = true, ready = true, needsOnboarding = false } of moments) {
    openAt(path);
    router.replace.mockClear();
    drawn.rerender(
      <TestApp
        app={{ ready, needsOnboarding }}
        session={signedIn ? {} : { status: 'signedOut', user: null }}
      >
        <Redirects />
      </TestApp>,
    );
    await act(() => new Promise((resolve) => setTimeout(resolve, 5)));
  }
  return router.replace.mock.calls.map(([route]) => route);
}

beforeEach(() => sessionStorage.clear());

test.each<{ when: string; moments: Moment[]; routes: string[] }>([
  { when: 'a signed-in person opens it', moments: [{ path: '/' }], routes: [toInvite] },
  { when: 'they are at the invite', moments: [{ path: '/group/join' }], routes: [] },
  { when: 'they turn off the alarm', moments: [{ path: '/sleep' }], routes: [] },
  {
    when: 'they go elsewhere without answering',
    moments: [{ path: '/group/join' }, { path: '/steps' }],
    routes: [toInvite],
  },
  { when: 'nobody is signed in', moments: [{ path: '/', signedIn: false }], routes: [] },
  { when: 'their record has not loaded', moments: [{ path: '/', ready: false }], routes: [] },
  {
    when: 'they are new, wherever they are',
    moments: [{ path: '/group/join', needsOnboarding: true }],
    routes: ['/onboarding'],
  },
  {
    when: 'they are in the set-up',
    moments: [{ path: '/onboarding', needsOnboarding: true }],
    routes: [],
  },
  {
    when: 'they give permissions at the end of the set-up',
    moments: [{ path: '/onboarding' }, { path: '/settings/permissions' }],
    routes: [],
  },
])('with an invite that waits, the application leads to $routes when $when', async (row) => {
  await rememberGroupInvite(invite);
  expect(await leadsTo(...row.moments)).toEqual(row.routes);
});

test('a link with a code, opened without an account, stays open', async () => {
  expect(await leadsTo({ path: '/enter', signedIn: false })).toEqual([]);
});
