/*
 * Checks with a mocked setter that the rule is installed once, and what it answers for four ids.
 * The rule is taken from the mock's first call and asked directly.
 */
import { expect, test, vi } from 'vitest';
import { ensureNotificationHandler } from './in-front-rule';

test('alarms and reminders come forward, the rest stays quiet, and one rule is enough', () => {
  const setInFrontRule = vi.fn();
  ensureNotificationHandler({ setInFrontRule });
  // Passes nothing on, since the first call set a flag that lasts as long as the module.
  ensureNotificationHandler({ setInFrontRule });

  expect(setInFrontRule).toHaveBeenCalledOnce();
  const rule = setInFrontRule.mock.calls[0]?.[0];
  const forward = { showBanner: true, showInList: true, playSound: true, priority: 'high' };
  const quiet = { showBanner: false, showInList: true, playSound: false, priority: 'low' };
  expect(rule('ovra-sleep-alarm-7')).toEqual(forward);
  expect(rule('ovra-supplement-snooze-d3')).toEqual(forward);
  expect(rule('ovra-steps-today')).toEqual(quiet);
  expect(rule('another-application')).toEqual({ ...quiet, showInList: false });
});
