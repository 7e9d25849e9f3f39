import { expect, test } from 'vitest';
import { inFront } from './in-front';

test.each([
  { of: 'a reminder that says so', id: 'drink-9', says: true, is: 'rings' },
  { of: 'one that says it does not', id: 'ovra-supplement-d3', says: false, is: 'listed' },
  { of: 'an alarm of an older version', id: 'ovra-sleep-alarm-7', is: 'rings' },
  { of: 'a dose it has put off', id: 'ovra-supplement-snooze-d3', is: 'rings' },
  { of: 'its count of steps', id: 'ovra-steps-today', is: 'listed' },
  { of: 'what is not ours', id: 'another-application', is: 'hidden' },
])('while the application is open, $of is $is', ({ id, says, is }) => {
  expect(inFront(id, says)).toBe(is);
});
