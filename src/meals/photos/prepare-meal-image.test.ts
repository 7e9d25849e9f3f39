/*
 * Tests the conversion of a photo address to a data URL, with the platform's picture module
 * mocked, and the calculation of a picture's reduced size.
 */
import { expect, test, vi } from 'vitest';
import { pictures } from '@/platform/pictures';
import { sizeWithin } from '@/platform/pictures/size-within';
import { prepareMealImage } from './prepare-meal-image';

vi.mock('@/platform/pictures', () => ({ pictures: { smallJpeg: vi.fn() } }));

const smallJpeg = vi.mocked(pictures.smallJpeg);
/**
 * Errors are compared by name and reason key, which all refusals share whatever their cause.
 */
const noImage = { name: 'AiUnavailableError', reasonKey: 'ai.error.image' };

test('converts a local picture to a data URL, and refuses other addresses', async () => {
  smallJpeg.mockResolvedValue('abc');
  // The capital C checks that the scheme is matched regardless of case.
  await expect(prepareMealImage('Content://photos/1')).resolves.toBe('data:image/jpeg;base64,abc');
  // Forgets the call made above, so that the last assertion counts only calls for the remote
  // address.
  smallJpeg.mockClear();
  await expect(prepareMealImage('https://example.com/a.jpg')).rejects.toMatchObject(noImage);
  expect(smallJpeg).not.toHaveBeenCalled();
});

test('reports a picture that is too large or unreadable as "ai.error.image"', async () => {
  // The first call finds no small enough JPEG and the second one fails. Callers must not see a
  // difference.
  smallJpeg.mockResolvedValueOnce(null).mockRejectedValueOnce(new Error('broken'));
  await expect(prepareMealImage('file:///a.jpg')).rejects.toMatchObject(noImage);
  await expect(prepareMealImage('file:///a.jpg')).rejects.toMatchObject(noImage);
});

// The second limit is a threshold for the height. 3000 × 4000 at width 96 is 128 tall, within 160.
// 960 × 2000 would be 200 tall, so its longest side becomes 96 instead, and its width 46.
test.each([
  [4000, 3000, [1280], 1280, 960],
  [1000, 800, [1280], 1000, 800],
  [1, 3000, [1280], 1, 1280],
  [3000, 4000, [96, 160], 96, 128],
  [960, 2000, [96, 160], 46, 96],
] as const)('%d × %d within %j gives %d × %d', (width, height, [side, tallest], ...fitting) => {
  const size = sizeWithin({ width, height }, side, tallest);
  expect([size.width, size.height]).toEqual(fitting);
});
