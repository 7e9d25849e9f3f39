import { photoText } from '@server/fixtures/photos';
import { expect, test } from 'vitest';
import { estimateOfName, estimateOfPhoto } from './meal-estimates';

test.each([
  { photo: 'shakshuka', title: 'שקשוקה עם לחם' },
  { photo: 'soup', title: 'מרק כתום' },
  { photo: 'fruit', title: 'צלחת פירות' },
])('the photo of $photo shows $title', ({ photo, title }) => {
  expect(estimateOfPhoto(Buffer.from(photoText(photo), 'base64'))?.title).toBe(title);
});

test('what is no photo shows nothing, and a name that nobody knows no food', () => {
  expect(estimateOfPhoto(Buffer.from('no photo'))).toBeNull();
  expect(estimateOfName('קרבורטור')).toBeNull();
  expect(estimateOfName('סביחים')?.items).toMatchObject([{ name: 'סביח' }]);
});

test('a dish of several foods is all of them, and names what it does not know', () => {
  const estimate = estimateOfName('בייגל עם סלמון, קרבורטור ושמנת');
  expect(estimate?.items.map(({ name }) => name.split(' ')[0])).toEqual(['בייגל', 'פילה', 'שמנת']);
  expect(estimate?.missingFields).toEqual(['קרבורטור']);
});
