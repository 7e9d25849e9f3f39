/*
 * Checks meal estimates from fixture photos and from typed Hebrew text, including input that
 * cannot be matched.
 */
import { photoText } from '@server/fixtures/photos';
import { expect, test } from 'vitest';
import { estimateOfName, estimateOfPhoto } from './meal-estimates';

test.each([
  { photo: 'shakshuka', title: 'שקשוקה עם לחם' },
  { photo: 'soup', title: 'מרק כתום' },
  { photo: 'fruit', title: 'צלחת פירות' },
])('recognises the photo $photo as $title', ({ photo, title }) => {
  expect(estimateOfPhoto(Buffer.from(photoText(photo), 'base64'))?.title).toBe(title);
});

test('returns null for an unreadable photo and an unknown name', () => {
  expect(estimateOfPhoto(Buffer.from('no photo'))).toBeNull();
  expect(estimateOfName('קרבורטור')).toBeNull();
  // The plural is typed, but the item carries the singular name from the fixtures.
  expect(estimateOfName('סביחים')?.items).toMatchObject([{ name: 'סביח' }]);
});

test('splits a text into its foods, and lists the unknown ones', () => {
  const estimate = estimateOfName('בייגל עם סלמון, קרבורטור ושמנת');
  // Only first words are compared, since the matched names can be longer than the typed ones.
  expect(estimate?.items.map(({ name }) => name.split(' ')[0])).toEqual(['בייגל', 'פילה', 'שמנת']);
  expect(estimate?.missingFields).toEqual(['קרבורטור']);
});
