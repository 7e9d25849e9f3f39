// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ALARM_ACTION, ALARM_CATEGORY_ID } from '../night-module/alarm-ids';
import type { Notifications } from '../notifications/types';

/** Loads all modules again, as a reload of the page does. The phone's state in local storage stays. */
async function startApplication() {
  vi.resetModules();
  const { notificationService: notifications, nightModuleService } = await import('.');
  const module = await nightModuleService.load();
  const phone = window.pretendPhone;
  if (!phone || !module) throw new Error('The page has no pretend phone');
  return { notifications, module, phone };
}

/**
 * Uses the same id and data each time, so a second call reschedules the same alarm.
 */
const planAlarm = (notifications: Notifications, hour: number, minute: number) =>
  notifications.schedule({
    id: 'ovra-sleep-alarm-work-1',
    content: {
      title: 'בוקר טוב',
      body: '',
      channelId: 'bell',
      data: { ovraAction: ALARM_ACTION, ownerId: 'dana', alarmId: 'work', alarmSound: 'bell' },
    },
    trigger: { kind: 'daily', hour, minute },
  });

beforeAll(async () => {
  await startApplication();
}, 60_000);

beforeEach(() => {
  localStorage.clear();
  // Fakes the timers together with the clock, so advancing one moves both. The times name no zone
  // and are therefore local.
  vi.useFakeTimers({ now: new Date('2026-03-09T06:40') });
});

// The early ring comes 20 minutes before the alarm at 07:00. Ignored, it leaves that alarm in
// place. Dismissed, it uses up this morning's ring, but a new plan for 07:25 still applies on the
// same morning.
test.each([
  { when: 'nothing else happens', isDismissed: false, rings: '2026-03-09T07:00' },
  { when: 'it is dismissed', isDismissed: true, rings: '2026-03-10T07:00' },
  {
    when: 'it is then rescheduled',
    isDismissed: true,
    isRescheduled: true,
    rings: '2026-03-09T07:25',
  },
])(
  'an alarm that rang early at 06:40 rings next at $rings when $when',
  async ({ isDismissed, isRescheduled, rings }) => {
    const { notifications, module, phone } = await startApplication();
    await notifications.requestPermission();
    phone.application.leave();
    await notifications.setCategory(ALARM_CATEGORY_ID, [
      { id: 'ovra-sleep-dismiss', title: 'כיבוי השעון', opensApp: false },
    ]);
    // Must come before the early ring, which is refused for any other owner than the current one.
    await module.setAlarmOwnerAsync('dana');
    await planAlarm(notifications, 7, 0);
    await module.playWakeAlarmAsync?.('bell', 'early', 1, 'dana', 'work', 'בוקר טוב', '', 0);
    // Has no effect while the alarm rings early, so 07:00 remains if nobody reacts.
    await module.suppressAlarmOccurrenceAsync('dana', 'work', Date.parse('2026-03-09T08:00'));
    if (isDismissed) {
      await phone.notifications.press('wake-alarm-work', 'ovra-sleep-dismiss');
      // Equal to the millisecond, because the faked clock has not moved since the press.
      expect(await module.dismissedAlarmsAsync('dana')).toEqual({ work: Date.now() });
    }
    if (isRescheduled) await planAlarm(notifications, 7, 25);

    // By 06:50 the early ring must have ended, so that the loop below finds the next one.
    vi.advanceTimersByTime(600_000);
    expect(phone.alarmSound.ringing()).toBeNull();
    while (!phone.alarmSound.ringing()) vi.advanceTimersByTime(60_000);
    expect(new Date()).toEqual(new Date(rings));
  },
);
