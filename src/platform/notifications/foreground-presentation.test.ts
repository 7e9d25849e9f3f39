/*
 * Checks how the start of a notification's id decides its presentation: a banner for alarms and
 * supplements, the list for other `ovra-` ids, and hidden for the rest.
 */
import { expect, test } from 'vitest';
import { foregroundPresentation } from './foreground-presentation';

test.each([
  { what: 'an alarm', id: 'ovra-sleep-alarm-7', presentation: 'banner' },
  { what: 'a snoozed dose', id: 'ovra-supplement-snooze-d3', presentation: 'banner' },
  { what: 'the step count', id: 'ovra-steps-today', presentation: 'list' },
  { what: 'a foreign notification', id: 'another-application', presentation: 'hidden' },
])('in the foreground, $what is shown as $presentation', ({ id, presentation }) => {
  expect(foregroundPresentation(id)).toBe(presentation);
});
