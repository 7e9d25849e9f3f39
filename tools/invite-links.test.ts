import { expect, test } from 'vitest';
import { groupInviteLink } from '@/groups/invite-links';
import withInviteLinks from './invite-links.cjs';

const opened = (extra?: object) => {
  const { android } = withInviteLinks({ extra, android: {} });
  const { scheme, host, pathPrefix } = android.intentFilters[0].data[0];
  return `${scheme}://${host}${pathPrefix}`;
};

test('an invite opens the application, also where the build names another site', () => {
  expect(groupInviteLink('ABCDEFGH')).toBe(`${opened()}ABCDEFGH`);
  expect(opened({ webOrigin: 'https://health.example/' })).toBe('https://health.example/invite/');
});
