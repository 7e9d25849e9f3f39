/*
 * Checks how the server's sign-in answers are interpreted: which methods are offered, which
 * addresses may be opened as a provider's page, and which id identifies the account.
 */
import { expect, test } from 'vitest';
import { authSession } from './account-schemas';
import { toAvailableMethods } from './sign-in';
import { facebookStart, googleStart } from './sign-in-schemas';

// Names are matched without regard to case or surrounding spaces, and unknown ones are dropped. A
// method without flags is on; either flag being false turns it off.
test.each([
  { methods: [' Google', 'carrier pigeon'], on: ['google'] },
  { methods: [{ provider: 'email', enabled: false }, { id: 'password' }], on: ['password'] },
  { methods: [{ method: 'google', enabled: null, available: false }], on: [] },
])('$methods offers $on', ({ methods, on }) => {
  const available = Object.entries(toAvailableMethods(methods)).filter(([, isOn]) => isOn);
  expect(available.map(([method]) => method)).toEqual(on);
});

/**
 * Exactly the 43 characters the schema asks for, so `slice(1)` leaves 42 and is refused.
 */
const proof = 'a'.repeat(43);
const google = 'https://accounts.google.com/o/oauth2/v2/auth';
const facebook = 'https://www.facebook.com/v23.0/dialog/oauth';

// Apart from the short proof, each refused case differs from the real page in one part: path,
// scheme, host, or a user name that looks like the host.
test.each([
  { authorizationUrl: `${google}?state=1`, proof, opens: true },
  { authorizationUrl: `${google}?state=1`, proof: proof.slice(1), opens: false },
  { authorizationUrl: `${google}/more`, proof, opens: false },
  { authorizationUrl: google.replace('https', 'http'), proof, opens: false },
  { authorizationUrl: google.replace('.com', '.com.example.com'), proof, opens: false },
  {
    authorizationUrl: google.replace('//', '//accounts.google.com@example.com/'),
    proof,
    opens: false,
  },
  { authorizationUrl: facebook, proof, opens: false },
  { authorizationUrl: 'no address', proof, opens: false },
])('accepts $authorizationUrl as the sign-in page of Google: $opens', ({ opens, ...start }) => {
  expect(googleStart.safeParse(start).success).toBe(opens);
});

test('accepts only the page of Facebook for Facebook', () => {
  expect(facebookStart.safeParse({ authorizationUrl: facebook, proof }).success).toBe(true);
  expect(facebookStart.safeParse({ authorizationUrl: google, proof }).success).toBe(false);
});

// Null falls back to `id`, but an empty `userId` does not: it yields no id at all.
test.each([
  { user: { userId: 'a', id: 'b' }, id: 'a' },
  { user: { userId: null, id: 'b' }, id: 'b' },
  { user: { userId: '', id: 'b' }, id: undefined },
])('reads the account id of $user as $id', ({ user, id }) => {
  expect(authSession.safeParse({ token: 't', user }).data?.user?.id).toBe(id);
});
