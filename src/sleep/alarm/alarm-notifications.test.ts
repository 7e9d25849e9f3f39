// @vitest-environment jsdom
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { phoneMinuteOf } from '@/platform/zone-clock';
import { addDays, dateKeyOf, dayOfWeek } from '@/store/days';
import type { RecordKey } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { alarmWindowFor } from './alarm-times';
import { nextAlarmForNight } from './next-alarm';
import { type SleepAlarm, saveSleepAlarms } from './sleep-alarms';

const zone = 'Asia/Jerusalem';
/**
 * Created once, outside `startApplication`, so that stored records outlive the reloading of the
 * modules, as a database outlives the process.
 */
const store = new MemoryStore();
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const alarm: SleepAlarm = {
  id: 'work',
  enabled: true,
  wakeTime: '07:00',
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  windowMinutes: 30,
  sound: 'bell',
  fadeInSeconds: 15,
};

/** Loads all modules again, as after a restart of the process. The state of the phone stays. */
async function startApplication() {
  // Without this the imports below would return the modules already loaded, with the owner, its
  // signal and the planned sounds still in their variables.
  vi.resetModules();
  const alarms = {
    ...(await import('./alarm-owner')),
    ...(await import('./alarm-schedule')),
    ...(await import('./alarm-occurrence')),
  };
  // Imported for its effect alone; nothing that it exports is used here.
  await import('./alarm-task');
  const { alarmDismissedAt } = await import('./dismissed-alarms');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  // Sets the owner first, because `syncSleepAlarmNotifications` answers 'stale-owner' for anyone
  // but the current one.
  const plan = async (ownerId = 'dana', list = [alarm]) => {
    await alarms.setSleepAlarmNotificationOwner(ownerId);
    return alarms.syncSleepAlarmNotifications(list, ownerId);
  };
  // Cuts off the 17 characters of `ovra-sleep-alarm-`, so that `ovra-sleep-alarm-work-1` reads
  // `work-1`: the alarm's id and the day, with 0 for Sunday.
  const planned = () => phone.notifications.scheduled().map(({ id }) => id.slice(17));
  const shown = () => phone.notifications.entries().map(({ id }) => id.slice(17));
  return { ...alarms, phone, plan, planned, shown, alarmDismissedAt };
}

/**
 * The offset is that of winter time in Israel. It fits the February dates of these tests; the test
 * over a whole year writes its own offsets.
 */
const at = (time: string) => new Date(`${time}+02:00`);
/**
 * Moves the fake clock forward and runs the timers that fall due on the way, so alarms ring as
 * they are passed. The time must lie ahead of the current one.
 */
async function until(time: string) {
  await vi.advanceTimersByTimeAsync(at(time).getTime() - Date.now());
}

// The first import is slow on a busy machine, and would count towards the first test's time limit.
beforeAll(async () => {
  await startApplication();
}, 60_000);

// The 8th of February 2026 is a Sunday.
beforeEach(async () => {
  await store.change([{ allOf: 'dana' }]);
  await saveSleepAlarms(store, 'dana', [alarm]);
  // Sunday at 22:00 is after that day's 07:00, so the first alarm to ring is Monday's, `work-1`.
  vi.useFakeTimers({ now: at('2026-02-08T22:00') });
  const { phone } = await startApplication();
  phone.permissions.set('notifications', 'granted');
  phone.permissions.set('exact-alarms', 'granted');
});
test('rings at the local time on every day of a year with two clock changes', async () => {
  const { phone, plan } = await startApplication();
  // The hour has a single digit on purpose of coverage: 8:30 must be planned like 08:30.
  const weekend = { ...alarm, id: 'rest', wakeTime: '8:30', weekdays: [5, 6] };
  const workdays = { ...alarm, weekdays: [0, 1, 2, 3, 4] };
  await plan('dana', [workdays, weekend]);

  // Both changes of the clock fall in the night before a season's first day. The wake time stays
  // the same on the clock, while the moment it stands for shifts by an hour.
  const seasons = [
    { from: '2026-02-09', to: '2026-03-26', offset: '+02:00' },
    { from: '2026-03-27', to: '2026-10-24', offset: '+03:00' },
    { from: '2026-10-25', to: '2027-02-08', offset: '+02:00' },
  ];
  for (const { from, to, offset } of seasons) {
    for (let day = from; day <= to; day = addDays(day, 1)) {
      // Days 5 and 6, Friday and Saturday, belong to the `rest` alarm, and days 0 to 4 to `work`.
      const isRest = dayOfWeek(day) > 4;
      const rings = Date.parse(`${day}T${isRest ? '08:30' : '07:00'}:00${offset}`);
      // The day is compared too, so that a failure shows on which of the 365 days it happened.
      expect([day, phone.notifications.scheduled()[0]?.dueAt]).toEqual([day, rings]);
      // Nine hours of real time before the alarm. For 08:30 on the 27th of March that is 22:30 the
      // evening before, not 23:30, because the night loses an hour.
      const bedtime = rings - 9 * 3_600_000;
      const night = nextAlarmForNight([workdays, weekend], bedtime);
      expect(night && alarmWindowFor(night, bedtime, phoneMinuteOf)?.latestT).toBe(rings);
      await vi.advanceTimersByTimeAsync(rings - Date.now());
      expect(phone.notifications.entries()[0]?.deliveredAt).toBe(rings);
    }
  }
  // Shows that the clock really went through the whole year, and did not stop early.
  expect(dateKeyOf(new Date(), zone)).toBe('2027-02-08');
});

describe('planning', () => {
  test('keeps a planned snooze, and the latest of several tests', async () => {
    const { plan, planned, scheduleSleepAlarmSnooze, scheduleSleepAlarmTest } =
      await startApplication();
    expect(await plan()).toBe('scheduled');
    expect(planned().sort()).toEqual([0, 1, 2, 3, 4, 5, 6].map((day) => `work-${day}`));

    // No sound is given, so the snooze takes the one that `plan` noted for this alarm.
    expect(await scheduleSleepAlarmSnooze('work', 'dana')).toBe(true);
    expect(await scheduleSleepAlarmTest('waves', 'dana')).toBe('scheduled');
    expect(await scheduleSleepAlarmTest('bell', 'dana')).toBe('scheduled');
    // With the only alarm disabled, all seven weekly entries are cancelled. The snooze and the
    // test are not weekly ones and stay.
    expect(await plan('dana', [{ ...alarm, enabled: false }])).toBe('scheduled');
    // The test is due in ten seconds and the snooze in ten minutes, hence this order. The test for
    // `waves` was cancelled by the one for `bell`.
    expect(planned()).toEqual([expect.stringMatching(/^test-/), 'snooze-work']);
  });

  test('keeps the planned alarms when the database could not be opened', async () => {
    const { plan, planned, restoreSleepAlarmNotifications } = await startApplication();
    await plan();
    // This store has no alarms to offer. Planning its empty list would cancel all seven entries,
    // which `mayPlan` prevents.
    await restoreSleepAlarmNotifications(new MemoryStore(), 'dana');
    expect(planned()).toHaveLength(7);
  });

  test('gives no alarms to an owner whose record is being deleted', async () => {
    const { isAlarmOwner, restoreSleepAlarmNotifications } = await startApplication();
    // The signal is aborted beforehand, so the function returns before it sets an owner.
    await restoreSleepAlarmNotifications(store, 'dana', AbortSignal.abort());
    expect(isAlarmOwner('dana')).toBe(false);
  });

  test('keeps an alarm that is still being saved when the stored ones are planned again', async () => {
    const { phone, plan, restoreSleepAlarmNotifications } = await startApplication();
    const earlier = [{ ...alarm, wakeTime: '06:00' }];
    const busy = Promise.withResolvers<void>();
    // Not awaited, since the lock is held until `busy` is resolved further down, and waiting here
    // would never end.
    void withWorkoutOwnerLock(store, 'dana', () => busy.promise);
    void saveSleepAlarms(store, 'dana', earlier);
    await plan('dana', earlier);
    const restoring = restoreSleepAlarmNotifications(store, 'dana');
    // Gives the restoring time to get under way while the lock is still held.
    await vi.advanceTimersByTimeAsync(10);
    busy.resolve();
    await restoring;
    // 06:00 comes from the list still being saved. 07:00 would mean that the older record had been
    // planned over it.
    expect(phone.notifications.scheduled()[0]?.dueAt).toBe(at('2026-02-09T06:00').getTime());
  });

  // Without the module the exact alarm status is undefined, which counts as not granted. With no
  // enabled alarm the answer comes before any of these checks.
  test.each([
    { lacks: 'the permission', status: 'no-permission', alarms: [alarm] },
    { lacks: 'sound in its channel', status: 'channel-blocked', alarms: [alarm] },
    { lacks: 'the exact time', status: 'exact-permission', alarms: [alarm] },
    { lacks: 'the module', status: 'exact-permission', alarms: [alarm] },
    { lacks: 'volume', status: 'volume-muted', alarms: [alarm] },
    { lacks: 'an alarm', status: 'scheduled', alarms: [] },
  ])('answers $status when the phone lacks $lacks', async ({ lacks, status, alarms }) => {
    const { phone, plan, planned } = await startApplication();
    // Plans once while nothing is lacking, so that the second plan has entries to keep or, for the
    // empty list, to cancel.
    await plan();
    if (lacks === 'the permission') phone.permissions.set('notifications', 'blocked');
    if (lacks === 'the exact time') phone.permissions.set('exact-alarms', 'ask');
    if (lacks === 'the module') phone.equipment.remove('OvraSleep');
    if (lacks === 'volume') phone.alarmSound.setVolume(0);
    if (lacks === 'sound in its channel') {
      phone.notifications.blockChannel('ovra-sleep-alarm-v3-bell', true);
    }
    expect(await plan('dana', alarms)).toBe(status);
    // A status other than 'scheduled' does not undo the plan: the seven entries stay, and can ring
    // once the setting is changed.
    expect(planned()).toHaveLength(7 * alarms.length);
  });
});

describe('a change of owner', () => {
  test.each(['with the module', 'without it'])('removes the previous alarms %s', async (build) => {
    const first = await startApplication();
    // The previous owner's notifications must go even if the module can't help, by the owner in
    // their data.
    if (build === 'without it') first.phone.equipment.remove('OvraSleep');
    await first.plan();
    await until('2026-02-09T07:00');
    await first.scheduleSleepAlarmSnooze('work', 'dana');

    const { plan, planned, shown, ...after } = await startApplication();
    await after.setSleepAlarmNotificationOwner('dana');
    // Seven weekly entries and the snooze make eight. After the restart no owner is known, yet
    // setting the same one again must remove nothing.
    expect([planned().length, shown()]).toEqual([8, ['work-1']]);

    // The owner changes at once in each call, while the removal waits for its turn. So `omer` is
    // already outdated when his turn comes, and his removal ends before it touches an entry of
    // `dana`.
    const changes = ['omer', 'dana'].map(after.setSleepAlarmNotificationOwner);
    expect(await after.syncSleepAlarmNotifications([alarm], 'omer')).toBe('stale-owner');
    await Promise.all(changes);
    expect([planned().length, shown()]).toEqual([8, ['work-1']]);

    await after.setSleepAlarmNotificationOwner('omer');
    expect([planned(), shown()]).toEqual([[], []]);
  });
});

describe('in the morning', () => {
  test('an acknowledged alarm stays silent at its time, and rings the next day', async () => {
    const { phone, plan, shown, acknowledgeSleepAlarmOccurrence } = await startApplication();
    await plan();
    await until('2026-02-09T06:40');
    // Acknowledged twenty minutes early, with the time that the alarm is planned for. The silence
    // ends some time after 07:00, so the next day's alarm is not covered by it.
    await acknowledgeSleepAlarmOccurrence('work', 'dana', at('2026-02-09T07:00').getTime());
    phone.application.leave();
    await until('2026-02-09T07:01');
    expect([shown(), phone.alarmSound.ringing()]).toEqual([[], null]);

    await until('2026-02-10T07:00');
    expect([shown(), phone.alarmSound.ringing()]).toEqual([
      ['work-2'],
      { sound: 'bell', alarmId: 'work', volume: 0.08 },
    ]);
  });

  test.each([
    { build: 'with the module', lacks: [] },
    { build: 'without it', lacks: ['OvraSleep'] as const },
  ])('its notification snoozes and dismisses with the application closed, $build', async (row) => {
    const { lacks } = row;
    const evening = await startApplication();
    for (const item of lacks) evening.phone.equipment.remove(item);
    await evening.plan();

    await until('2026-02-09T07:00');
    const { phone, planned, shown, alarmDismissedAt } = await startApplication();
    // A press without a button is a plain tap, which must leave the alarm in place.
    await phone.notifications.press('ovra-sleep-alarm-work-1');
    expect(shown()).toEqual(['work-1']);
    phone.application.leave();
    await phone.notifications.press('ovra-sleep-alarm-work-1', 'ovra-sleep-snooze');
    // The snooze is due at 07:10, before the next weekly alarm, and so comes first.
    expect([shown(), phone.alarmSound.ringing(), planned()[0]]).toEqual([[], null, 'snooze-work']);

    await until('2026-02-09T07:10');
    expect(shown()).toEqual(['snooze-work']);
    const night = at('2026-02-09T06:30').getTime();
    // A snooze is not a dismissal, so nothing is recorded for this night yet.
    expect(await alarmDismissedAt(store, 'dana', alarm, night)).toBeNull();
    await phone.notifications.press('ovra-sleep-alarm-snooze-work', 'ovra-sleep-dismiss');
    // The snooze has rung and is no longer planned, which leaves the seven weekly entries.
    expect([shown(), phone.alarmSound.ringing(), planned().length]).toEqual([[], null, 7]);

    const later = await startApplication();
    const dismissedAt = at('2026-02-09T07:10').getTime();
    expect(await later.alarmDismissedAt(store, 'dana', alarm, night)).toBe(dismissedAt);
    // A dismissal counts only for a night that began before it: 07:10 is found from 06:30, but no
    // longer from a millisecond after 07:10.
    expect(await later.alarmDismissedAt(store, 'dana', alarm, dismissedAt + 1)).toBeNull();
  });

  test('an unanswered alarm has stopped ringing four hours later', async () => {
    const { plan } = await startApplication();
    await plan();
    // Dropping the timers and setting the clock skips 07:00 without running anything, as if the
    // process had been dead. The restart at 11:00 has to catch up by itself.
    vi.clearAllTimers();
    vi.setSystemTime(at('2026-02-09T11:00'));
    const { phone, shown } = await startApplication();
    expect([shown(), phone.alarmSound.ringing()]).toEqual([['work-1'], null]);
  });
});

describe('after an update', () => {
  /** The phone and the database as version 1.0.0 left them. */
  async function leaveEarlierAlarms() {
    const content = {
      title: 'בוקר טוב',
      body: 'להעיר עד 07:00',
      channelId: 'ovra-sleep-alarm-v3-bell',
      ringsInFront: true,
      data: {
        ovraAction: 'sleep-alarm',
        ownerId: 'dana',
        alarmId: 'work',
        alarmSound: 'bell',
        ovraAlarmChannel: 'ovra-sleep-alarm-v3-bell',
      },
      categoryId: 'ovra_sleep_alarm_actions',
    };
    // The index is the weekday. Sunday's entry is due on the 15th, because 07:00 on the 8th has
    // passed; Monday to Thursday follow on the 9th to the 12th.
    const scheduled = ['15', '09', '10', '11', '12'].map((day, weekday) => ({
      id: `ovra-sleep-alarm-work-${weekday}`,
      content,
      dueAt: at(`2026-02-${day}T07:00`).getTime(),
      repeats: { hour: 7, minute: 0, weekday: weekday + 1 },
    }));
    const channel = { id: content.channelId, name: 'שעון מעורר', importance: 'high' };
    const channels = [{ ...channel, sound: 'ovra_alarm_bell.wav', blocked: false }];
    const buttons = ['ovra-sleep-snooze', 'ovra-sleep-dismiss'];
    const categories = {
      [content.categoryId]: buttons.map((id) => ({ id, title: id, opensApp: false })),
    };
    const rules = { ownerId: 'dana', enabled: { dana: ['work'] }, silent: [], dismissed: [] };
    const states = {
      notifications: { scheduled, presented: [], channels, categories, offset: -120 },
      'wake-alarms': { ...rules, ring: null, volume: 0.8 },
    };
    // Written before the test calls `startApplication`, so that the modules loaded there find this
    // state.
    for (const [name, state] of Object.entries(states)) {
      localStorage.setItem(`pretend-phone.${name}`, JSON.stringify(state));
    }
    // Written as raw text instead of through `saveSleepAlarms`, so that the stored form stays
    // fixed even if saving changes.
    await store.upsert('app_meta', {
      key: 'sleep.alarms.dana' as RecordKey,
      value:
        '[{"id":"work","enabled":true,"wakeTime":"07:00","weekdays":[0,1,2,3,4],"windowMinutes":30,"sound":"bell","fadeInSeconds":15}]',
      updatedAt: '2026-02-08T20:00:00.000Z',
    });
  }

  test.each([
    { application: 'opened', isOpened: true },
    { application: 'left closed', isOpened: false },
  ])(
    'an alarm planned before rings once, snoozes and is dismissed with the application $application',
    async ({ isOpened }) => {
      await leaveEarlierAlarms();
      const { phone, planned, restoreSleepAlarmNotifications } = await startApplication();
      if (isOpened) expect(await restoreSleepAlarmNotifications(store, 'dana')).toBe('scheduled');
      // Opened, these five were planned again from the record; left closed, they are the entries
      // left in the phone's state. Both must have the same ids, or an alarm would ring twice.
      expect(planned().sort()).toEqual([0, 1, 2, 3, 4].map((day) => `work-${day}`));
      phone.application.leave();

      await until('2026-02-09T06:59');
      // One answer for each expected ring: the first is snoozed, its snooze dismissed, and the
      // next morning's alarm dismissed.
      const answers = ['ovra-sleep-snooze', 'ovra-sleep-dismiss', 'ovra-sleep-dismiss'];
      const rings: string[] = [];
      // Starting at 06:59, steps of a minute land exactly on 07:00 and 07:10. The loop runs past
      // the second morning, so that a surplus ring would be recorded as well.
      while (Date.now() < at('2026-02-10T07:30').getTime()) {
        await vi.advanceTimersByTimeAsync(60_000);
        const [entry] = phone.notifications.entries();
        // An entry may be shown without ringing; only those that sound count as a ring.
        if (!entry || !phone.alarmSound.ringing()) continue;
        // The Swedish format gives the date and time as `2026-02-09 07:00:00`, in the local time
        // zone.
        rings.push(`${new Date().toLocaleString('sv')} ${entry.id.slice(17)}`);
        await phone.notifications.press(entry.id, answers.shift());
      }
      expect(rings).toEqual([
        '2026-02-09 07:00:00 work-1',
        '2026-02-09 07:10:00 snooze-work',
        '2026-02-10 07:00:00 work-2',
      ]);
    },
  );
});
