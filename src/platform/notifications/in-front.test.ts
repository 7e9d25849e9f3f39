/*
 * Checks what a notification's id leads to: ringing for alarms and supplements, listing for other
 * `ovra-` ids, hiding for the rest.
 */
import { expect, test } from 'vitest';
import { inFront } from './in-front';

test.each([
  { of: 'an alarm', id: 'ovra-sleep-alarm-7', is: 'rings' },
  { of: 'a dose that was put off', id: 'ovra-supplement-snooze-d3', is: 'rings' },
  { of: 'the count of steps', id: 'ovra-steps-today', is: 'listed' },
  { of: 'what is not ours', id: 'another-application', is: 'hidden' },
])('while the application is open, $of is $is', ({ id, is }) => {
  expect(inFront(id)).toBe(is);
});
