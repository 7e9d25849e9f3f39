import { expect, test } from 'vitest';
import { completeTime, insertColon } from './typed-time';

/** Types one key at a time, each into the text that the previous one has left. */
const typed = (keys: string) => [...keys].reduce((text, key) => insertColon(text + key), '');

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
  expect(completeTime(typed(keys))).toBe(time);
});
