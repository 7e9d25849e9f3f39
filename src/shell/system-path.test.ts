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
])('with the URL parser of $place', ({ parser }) => {
  beforeEach(() => {
    vi.stubGlobal('URL', parser);
  });
  afterEach(() => vi.unstubAllGlobals());

  test.each([web, `${web}/`, ` ${web}\n`, `ovra://group/join?code=${CODE}`])(
    'opens the join screen for the invite %j',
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
  ])('leaves %j as it is', (path) => {
    expect(redirectSystemPath({ path, initial: true })).toBe(path);
  });
});

test.each(['complete', 'cancelled', 'failed'])(
  'opens the sign-in screen for a "%s" sign-in only when that started the application',
  (status) => {
    const path = `ovra://auth/google?status=${status}`;
    expect(redirectSystemPath({ path, initial: true })).toBe('/(auth)/login');
    expect(redirectSystemPath({ path, initial: false })).toBeNull();
  },
);
