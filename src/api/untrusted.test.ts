import { expect, test } from 'vitest';
import { accountUser } from './account-schemas';
import { groupPath } from './groups';

test.each([
  { id: '', isAccount: false },
  // Its files would be deleted with those of all other accounts.
  { id: '..', isAccount: false },
  { id: '.', isAccount: false },
  { id: 'a.b', isAccount: true },
])('accepts "$id" as the id of an account: $isAccount', ({ id, isAccount }) => {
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
])('accepts $avatarUrl as the picture of an account: $isShown', ({ avatarUrl, isShown }) => {
  expect(accountUser.parse({ id: 'dana', avatarUrl }).avatarUrl).toBe(isShown ? avatarUrl : null);
});

test.each(['..', '.', '%2e%2e', 'a/../b'])(
  'the path of the group "%s" stays below /groups',
  (id) => {
    const { pathname } = new URL(`https://server.example/api${groupPath(id, 'members')}`);
    expect(pathname).toMatch(/^\/api\/groups\/[^/]+\/members$/);
  },
);
