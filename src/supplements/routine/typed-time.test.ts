import { expect, test } from 'vitest';
import { wholeTime, withColon } from './typed-time';

/** As a keypad sends it: every key sees what stands in the field by then. */
const typed = (keys: string) => [...keys].reduce((text, key) => withColon(text + key), '');

test.each([
  { keys: '0730', time: '07:30' },
  { keys: '2000', time: '20:00' },
  { keys: '830', time: '08:30' },
  { keys: '8', time: '08:00' },
  { keys: '8.30', time: '08:30' },
  { keys: '21', time: '21:00' },
  { keys: '12:3', time: '12:3' },
  { keys: 'בבוקר', time: 'בבוקר' },
  { keys: '', time: '' },
])('"$keys" is the time "$time"', ({ keys, time }) => {
  expect(wholeTime(typed(keys))).toBe(time);
});
