import { expect, test } from 'vitest';
import { accountUser } from './account-schemas';
import { groupPath } from './groups';

test.each([
  { id: '', isAccount: false },
  // Whose folder would be the one that holds everybody's.
  { id: '..', isAccount: false },
  { id: '.', isAccount: false },
  { id: 'a.b', isAccount: true },
])('an account may be called "$id": $isAccount', ({ id, isAccount }) => {
  expect(accountUser.safeParse({ id }).success).toBe(isAccount);
});

test.each([
  { avatarUrl: 'https://server.example/dana.jpg', isShown: true },
  { avatarUrl: 'data:image/jpeg;base64,AA', isShown: true },
  {
    avatarUrl: 'file:///data/user/0/app.ovra.health/files/lab-documents/dana/1.jpg',
    isShown: false,
  },
  { avatarUrl: 'content://media/external/images/1', isShown: false },
])('the picture of an account is taken from $avatarUrl: $isShown', ({ avatarUrl, isShown }) => {
  expect(accountUser.parse({ id: 'dana', avatarUrl }).avatarUrl).toBe(isShown ? avatarUrl : null);
});

test.each(['..', '.', '%2e%2e', 'a/../b'])('the address of the group "%s" stays a group', (id) => {
  const { pathname } = new URL(`https://server.example/api${groupPath(id, 'members')}`);
  expect(pathname).toMatch(/^\/api\/groups\/[^/]+\/members$/);
});
