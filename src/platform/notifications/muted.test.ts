// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { notifications } from '.';
import { isMuted } from './muted';

// Only the row with `null` turns the sound off. The last row leaves `sound` out and must not be
// muted, so a channel set without it has to report a sound.
test.each([
  { channel: 'blocked', importance: 'none', muted: true },
  { channel: 'set to "Silent"', importance: 'low', muted: true },
  { channel: 'without sound', importance: 'high', sound: null, muted: true },
  { channel: 'without a banner', importance: 'default', muted: false },
] as const)('of a channel $channel, muted is $muted', async ({ muted, ...channel }) => {
  await notifications.setChannel({ id: 'alarms', name: '', ...channel });
  expect(await isMuted('alarms')).toBe(muted);
});
