/*
 * Runs meanColour on a fixture photo, unchanged and with a patched header.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { meanColour } from './photo-colour';

const photo = readFileSync('server/fixtures/photos/soup.jpg');

test('reads the colour of a baseline JPEG, and no other', () => {
  expect(meanColour(photo)).toHaveLength(3);

  const progressive = Buffer.from(photo);
  // Turns the baseline frame marker FFC0 into FFC2, the progressive one.
  progressive[photo.indexOf(Buffer.from([0xff, 0xc0])) + 1] = 0xc2;
  expect(meanColour(progressive)).toBeNull();
});
