import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { URL as PhoneURL } from 'whatwg-url-minimum';
import { groupInviteLink } from '@/groups/invite-links';
import { redirectSystemPath } from './system-path';

const CODE = 'ABCD2345';
const web = groupInviteLink(CODE);
const join = `/group/join?code=${CODE}`;

describe.each([
  { place: 'the browser', parser: URL },
  { place: 'the phone', parser: PhoneURL },
])('as $place reads addresses', ({ parser }) => {
  beforeEach(() => {
    vi.stubGlobal('URL', parser);
  });
  afterEach(() => vi.unstubAllGlobals());

  test.each([web, `${web}/`, ` ${web}\n`, `ovra://group/join?code=${CODE}`])(
    'an invite opens the join screen: %j',
    (path) => {
      expect(redirectSystemPath({ path, initial: false })).toBe(join);
    },
  );

  test.each([
    `${web}/more`,
    `${web}?from=chat`,
    `${web}#top`,
    web.replace('https:', 'http:'),
    web.replace('https://', 'https://someone@'),
    `https://elsewhere.example/invite/${CODE}`,
    `ovra://group/join?code=${CODE}&code=${CODE}`,
    `ovra://group/join?code=${CODE}&from=mail`,
    `ovra://group/join?code=${CODE}#top`,
    'ovra://group/join?code=abcd2345',
    'ovra://group/join?code=ABCD2O45',
    'ovra://group/join?code=ABCD234',
    'ovra://auth/google?status=finished',
    'ovra://auth/google?status=complete&token=1',
    'ovra://auth/google',
    'ovra://auth/login?token=1',
    '/steps',
    '',
  ])('any other address is left as it is: %j', (path) => {
    expect(redirectSystemPath({ path, initial: true })).toBe(path);
  });
});

test.each(['complete', 'cancelled', 'failed'])(
  'a sign-in that came back %s leads to the sign-in screen only when nothing waits for it',
  (status) => {
    const path = `ovra://auth/google?status=${status}`;
    expect(redirectSystemPath({ path, initial: true })).toBe('/(auth)/login');
    expect(redirectSystemPath({ path, initial: false })).toBeNull();
  },
);
