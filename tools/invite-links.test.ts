import { expect, test } from 'vitest';
import { groupInviteLink } from '@/groups/invite-links';
import withInviteLinks from './invite-links.cjs';

const linkPrefix = (extra?: object) => {
  const { android } = withInviteLinks({ extra, android: {} });
  const { scheme, host, pathPrefix } = android.intentFilters[0].data[0];
  return `${scheme}://${host}${pathPrefix}`;
};

test('opens the invite links of the application, also with another web origin', () => {
  expect(groupInviteLink('ABCDEFGH')).toBe(`${linkPrefix()}ABCDEFGH`);
  expect(linkPrefix({ webOrigin: 'https://health.example/' })).toBe(
    'https://health.example/invite/',
  );
});
