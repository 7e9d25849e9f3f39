// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { OwnerScope } from '@/screen/owner-scope';
import { useRecordVersion } from '@/screen/use-record-version';
import { EVERY_DAY, minuteOfDayInZone } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { leaveBedroom, prepareBedroom } from '@/testing/bedroom';
import { scheduleSleepAlarmSnooze } from '../alarm/alarm-occurrence';
import { setSleepAlarmNotificationOwner } from '../alarm/alarm-owner';
import { syncSleepAlarmNotifications } from '../alarm/alarm-schedule';
import { rememberAlarmDismissal } from '../alarm/dismissed-alarms';
import { type SleepAlarm, saveSleepAlarms } from '../alarm/sleep-alarms';
import { loadNightModule } from '../night-module';
import { getNight } from '../night-store';
import { endNightRecordings } from '../sound/night-recording';
import { saveSleepSoundPreference } from '../sound/sound-preference';
import { endNight, getActiveNight } from './record/active-night';
import { useTonight } from './use-tonight';

const ownerId = 'dana';
const timeZone = 'Asia/Jerusalem';
const MINUTE_MS = 60_000;
let store: MemoryStore;

const phone = () => {
  if (!window.pretendPhone) throw new Error('The page has no pretend phone');
  return window.pretendPhone;
};

const alarm: SleepAlarm = {
  id: 'work',
  enabled: true,
  wakeTime: '07:00',
  weekdays: EVERY_DAY,
  windowMinutes: 30,
  sound: 'bell',
  fadeInSeconds: 0,
};

/** Minutes that pass while the application runs. */
const wait = (minutes: number) =>
  act(() => vi.advanceTimersByTimeAsync(Math.max(1, minutes * MINUTE_MS)));

/** Hours in which the phone hardly lets it. */
async function sleepUntil(time: string) {
  vi.setSystemTime(new Date(`${time}+02:00`));
  await wait(1);
}

beforeEach(async () => {
  prepareBedroom('2026-02-01T23:00:00+02:00');
  phone().permissions.set('microphone', 'granted');
  phone().permissions.set('notifications', 'granted');
  phone().equipment.install('accelerometer');
  phone().sound.forget();
  phone().sound.hear({ like: 'quiet' });
  phone().motion.forget();
  store = new MemoryStore();
  await store.init();
  await saveSleepAlarms(store, ownerId, [alarm]);
  // What was planned in the night before goes with its owner.
  await setSleepAlarmNotificationOwner(null);
  await setSleepAlarmNotificationOwner(ownerId);
});
afterEach(async () => {
  // What still runs would be listened to in the next night.
  const ended = endNightRecordings().catch(() => undefined);
  await wait(0.1);
  await ended;
  leaveBedroom();
});

/** Dana's application; it ends with its process, and can be opened again. */
async function open() {
  let isOpen = true;
  const { result, unmount } = renderHook(() => {
    const { version } = useRecordVersion(ownerId);
    const scope: OwnerScope = {
      store,
      ownerId,
      isDemo: false,
      accountOwnerId: ownerId,
      isOpen: () => isOpen,
      ready: true,
      timeZone,
      today: '2026-02-02',
      settings: DEFAULT_SETTINGS,
      version,
      stepsTarget: 8000,
      updateSettings: async () => undefined,
    };
    return useTonight(scope);
  });
  await wait(0);
  const close = () => {
    isOpen = false;
    unmount();
  };
  return { tonight: () => result.current, close };
}

/** What a press begins goes on while time passes. */
async function press(work: () => Promise<unknown>) {
  await act(async () => {
    void work();
    await vi.advanceTimersByTimeAsync(500);
  });
}

test('a night is begun, measured after a restart, woken from, put off and stored', async () => {
  await saveSleepAlarms(store, ownerId, [{ ...alarm, id: 'off', enabled: false }, alarm]);
  const evening = await open();
  await press(evening.tonight().start);
  expect(evening.tonight()).toMatchObject({ isMeasured: true, recording: 'runs', trouble: null });
  evening.close();

  const { tonight } = await open();
  await wait(0.1);
  expect(tonight()).toMatchObject({ isMeasured: true, night: { alarm: { id: 'work' } } });
  await sleepUntil('2026-02-02T06:20');
  expect(tonight().ringing).toBeNull();
  await sleepUntil('2026-02-02T07:00');
  expect(tonight().ringing).toBe('windowEnd');
  expect(phone().alarmSound.ringing()).toMatchObject({ sound: 'bell', alarmId: 'work' });

  await press(tonight().snoozeAlarm);
  expect(phone().alarmSound.ringing()).toBeNull();
  // It rings also when the application is gone by then.
  const planned = phone().notifications.scheduled();
  expect(planned.map(({ id }) => id)).toContain('ovra-sleep-alarm-snooze-work');
  await wait(8);
  expect(tonight().ringing).toBeNull();
  await wait(3);
  expect(tonight().ringing).toBe('windowEnd');

  await press(tonight().dismissAlarm);
  expect(phone().alarmSound.ringing()).toBeNull();
  expect(tonight()).toMatchObject({ night: null, ringing: null, saved: { date: '2026-02-02' } });
  expect(await getNight(store, ownerId, '2026-02-02')).toMatchObject({ source: 'sensor' });
  await wait(30);
  expect(tonight().ringing).toBeNull();
});

test('an alarm that is changed in the night counts from then on', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await saveSleepAlarms(store, ownerId, [{ ...alarm, wakeTime: '06:00' }]);
  await press(tonight().followSavedAlarms);
  expect(tonight().night?.alarm.wakeTime).toBe('06:00');
  await sleepUntil('2026-02-02T06:00');
  expect(tonight().ringing).toBe('windowEnd');
});

test('of two changes of an alarm in quick succession the last one counts', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await press(async () => {
    await saveSleepAlarms(store, ownerId, [{ ...alarm, wakeTime: '06:00' }]);
    void tonight().followSavedAlarms();
    await saveSleepAlarms(store, ownerId, [alarm]);
    void tonight().followSavedAlarms();
  });
  expect(tonight().night?.alarm.wakeTime).toBe('07:00');
  expect((await getActiveNight(store, ownerId))?.alarm.wakeTime).toBe('07:00');
});

test('whoever was woken and lies down again is woken once more', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  // Somebody turns the alarm off in the tray when it has woken them early.
  await sleepUntil('2026-02-02T06:31');
  const module = await loadNightModule();
  await module?.stopWakeAlarmAsync(ownerId, alarm.id);
  await rememberAlarmDismissal(store, ownerId, alarm.id);
  await press(tonight().finish);
  expect(tonight()).toMatchObject({ night: null, saved: { date: '2026-02-02' } });

  await sleepUntil('2026-02-02T06:40');
  await press(tonight().start);
  await sleepUntil('2026-02-02T07:00');
  expect(tonight().ringing).toBe('windowEnd');
});

test('whoever turned the alarm off in the tray, and slept on, has slept until they got up', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  evening.close();
  vi.setSystemTime(new Date('2026-02-02T07:00+02:00'));
  await rememberAlarmDismissal(store, ownerId, alarm.id);
  vi.setSystemTime(new Date('2026-02-02T07:10+02:00'));

  const { tonight } = await open();
  await wait(0.1);
  expect(tonight()).toMatchObject({ ringing: null, saved: null, night: { alarm } });
  await sleepUntil('2026-02-02T08:59');
  await press(tonight().finish);
  const stored = await getNight(store, ownerId, '2026-02-02');
  expect(stored?.timeInBedMinutes).toBeGreaterThan(595);
});

test.each([
  { answer: 'turned off', give: () => rememberAlarmDismissal(store, ownerId, alarm.id) },
  { answer: 'put off', give: () => scheduleSleepAlarmSnooze(alarm.id, ownerId) },
])('an alarm that was $answer, and then set for tomorrow, does not ring at once', async (given) => {
  const evening = await open();
  await press(evening.tonight().start);
  evening.close();
  vi.setSystemTime(new Date('2026-02-02T07:01+02:00'));
  await given.give();
  await saveSleepAlarms(store, ownerId, [{ ...alarm, wakeTime: '06:45' }]);
  const { tonight } = await open();
  await wait(2);
  expect(tonight()).toMatchObject({ ringing: null, night: { alarm } });
});

test('whoever gets up and closes the application at once finds the night stored', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  await sleepUntil('2026-02-02T05:30');
  void evening.tonight().finish();
  evening.close();
  await wait(0.1);
  expect(await getNight(store, ownerId, '2026-02-02')).toMatchObject({ source: 'sensor' });
});

test('also when the application died before the night was stored', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  const night = await getActiveNight(store, ownerId);
  evening.close();
  if (night) await endNight(store, night, Date.parse('2026-02-02T05:30+02:00'));

  vi.setSystemTime(new Date('2026-02-02T16:00+02:00'));
  const { tonight } = await open();
  await wait(0.1);
  expect(tonight()).toMatchObject({ night: null, saved: { date: '2026-02-02' } });
  expect(await getNight(store, ownerId, '2026-02-02')).toMatchObject({ timeInBedMinutes: 390 });
});

test('an alarm rings on when somebody closes the application half asleep', async () => {
  const morning = await open();
  await press(morning.tonight().start);
  await sleepUntil('2026-02-02T07:00');
  morning.close();
  await wait(0.1);
  expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'work' });

  const { tonight } = await open();
  expect(tonight().ringing).toBe('windowEnd');
  await press(tonight().dismissAlarm);
  expect(phone().alarmSound.ringing()).toBeNull();
});

test('whoever is up before the alarm may lie down again without a word, and is woken by it', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T06:20');
  await syncSleepAlarmNotifications([alarm], ownerId);
  await press(tonight().finish);
  expect(tonight().night).toBeNull();
  await wait(40);
  expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'work' });
});

test('an alarm that is put off is planned anew before it falls silent', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T07:00');
  const module = await loadNightModule();
  if (!module) throw new Error('The pretend phone has no night module');
  const planned: string[][] = [];
  vi.spyOn(module, 'stopAlarmSoundAsync').mockImplementation(async () => {
    planned.push(
      phone()
        .notifications.scheduled()
        .map(({ id }) => id),
    );
  });
  await press(tonight().snoozeAlarm);
  expect(planned).toEqual([expect.arrayContaining(['ovra-sleep-alarm-snooze-work'])]);
});

/** The night that runs can be neither stored nor cancelled, until the answer is called. */
function holdNight() {
  const { change } = MemoryStore.prototype;
  const changing = vi.spyOn(MemoryStore.prototype, 'change');
  changing.mockImplementation(async function (this: MemoryStore, changes) {
    if (changes.some((one) => 'from' in one && one.from === 'app_meta')) throw new Error('busy');
    return change.call(this, changes);
  });
  return () => changing.mockRestore();
}

test('such a night ends when somebody got up, however often it has to be stored', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  const night = await getActiveNight(store, ownerId);
  evening.close();
  if (night) await endNight(store, night, Date.parse('2026-02-02T07:02+02:00'));

  vi.setSystemTime(new Date('2026-02-02T12:00+02:00'));
  const release = holdNight();
  const noon = await open();
  await wait(0.1);
  expect(noon.tonight().trouble).toBe('not-finished');
  noon.close();
  release();

  vi.setSystemTime(new Date('2026-02-02T16:00+02:00'));
  await open();
  await wait(0.1);
  expect(await getNight(store, ownerId, '2026-02-02')).toMatchObject({ timeInBedMinutes: 482 });
});

test.each([
  { wish: 'sleeps on', first: 'dismissAlarm', next: 'resumeMeasuring' },
  { wish: 'wanted to cancel the night', first: 'cancel', next: null },
] as const)(
  'a night that could not end is not stored by itself for whoever $wish',
  async (given) => {
    const { tonight } = await open();
    await press(tonight().start);
    await sleepUntil('2026-02-02T07:00');
    const release = holdNight();
    await press(tonight()[given.first]);
    expect(tonight().trouble).toBe('not-finished');
    if (given.next) await press(tonight()[given.next]);
    release();

    await wait(1);
    await press(tonight().refresh);
    expect(tonight()).toMatchObject({ saved: null, night: { alarm: { id: 'work' } } });
  },
);

test.each(['before the night', 'in the night'])(
  'whoever has flown %s is woken by the clock of the phone',
  async (flown) => {
    // The engine goes on showing the hour at home until the application is started anew.
    const hours = vi.spyOn(Date.prototype, 'getHours');
    hours.mockImplementation(function (this: Date) {
      return Math.floor(minuteOfDayInZone(this, timeZone) / 60);
    });
    const land = () => vi.stubEnv('TZ', 'America/New_York');
    if (flown === 'before the night') land();
    const { tonight } = await open();
    await press(tonight().start);
    land();
    await sleepUntil('2026-02-02T07:00');
    expect(tonight().ringing).toBeNull();
    await sleepUntil('2026-02-02T14:00');
    expect(tonight().ringing).toBe('windowEnd');
    hours.mockRestore();
  },
);

test('an alarm that was turned off stays silent, though its night could not be ended', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T07:00');
  expect(tonight().ringing).toBe('windowEnd');
  const busy = Promise.withResolvers<void>();
  void withWorkoutOwnerLock(store, ownerId, () => busy.promise);
  await press(tonight().dismissAlarm);
  await wait(5);
  expect(tonight()).toMatchObject({ trouble: 'still-finishing', ringing: null });
  expect(phone().alarmSound.ringing()).toBeNull();
  busy.resolve();
});

test('a snooze holds over a restart, and wakes nobody hours later', async () => {
  const before = await open();
  await press(before.tonight().start);
  await sleepUntil('2026-02-02T07:00');
  await press(before.tonight().snoozeAlarm);
  before.close();

  const { tonight } = await open();
  await wait(8);
  expect(tonight().ringing).toBeNull();
  await wait(3);
  expect(tonight().ringing).toBe('windowEnd');

  await press(tonight().snoozeAlarm);
  await sleepUntil('2026-02-02T10:00');
  expect(tonight()).toMatchObject({ ringing: null, snoozed: null });
  expect(tonight().night).not.toBeNull();
});

test('a recording goes on without a screen, and the next one tells when it stops', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  evening.close();
  const { tonight } = await open();
  expect(tonight().recording).toBe('runs');
  await press(async () => phone().sound.interrupt());
  expect(tonight().recording).toBe('ended-early');
});

test('a choice that cannot be read is read again, and not written over', async () => {
  await saveSleepSoundPreference(store, ownerId, false);
  const reading = vi.spyOn(MemoryStore.prototype, 'get').mockRejectedValue(new Error('busy'));
  const { tonight } = await open();
  await act(async () => phone().application.leave());
  await wait(2);
  await act(async () => phone().application.open());
  expect(tonight().sound).toMatchObject({ isOn: null, hasFailed: true });
  await press(() => tonight().sound.change(true));
  reading.mockRestore();
  await press(tonight().sound.retry);
  expect(tonight().sound).toMatchObject({ isOn: false, hasFailed: false });
});

test('what ends too slowly can be ended again, and the first press is the end of the night', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T05:30');
  const busy = Promise.withResolvers<void>();
  void withWorkoutOwnerLock(store, ownerId, () => busy.promise);
  await press(tonight().finish);
  await wait(10);
  expect(tonight()).toMatchObject({ trouble: 'still-finishing', working: null });
  expect(tonight().night).not.toBeNull();

  busy.resolve();
  await press(tonight().finish);
  expect(tonight()).toMatchObject({ night: null, trouble: null });
  const stored = await getNight(store, ownerId, '2026-02-02');
  expect(stored?.timeInBedMinutes).toBeLessThan(395);
});

/** The night that ends is stored only when the answer is called. */
function storeSlowly() {
  const slow = Promise.withResolvers<void>();
  const { change } = MemoryStore.prototype;
  const changing = vi.spyOn(MemoryStore.prototype, 'change');
  changing.mockImplementation(async function (this: MemoryStore, changes) {
    if (changes.some((one) => 'into' in one && one.into === 'sleep_recording')) await slow.promise;
    return change.call(this, changes);
  });
  return async () => {
    slow.resolve();
    await wait(1);
    changing.mockRestore();
  };
}

test.each([
  { when: 'nothing more is pressed', press: null },
  { when: 'the night is cancelled too late', press: 'cancel' },
])('a night that is stored slowly is shown as saved when $when', async (given) => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T05:30');
  const release = storeSlowly();
  await press(tonight().finish);
  await wait(1);
  expect(tonight().trouble).toBe('still-finishing');
  if (given.press === 'cancel') await press(tonight().cancel);
  await release();
  expect(tonight()).toMatchObject({ night: null, trouble: null, saved: { date: '2026-02-02' } });
});

test('a nap that gives way to the night, slowly, has not failed for whoever ends it twice', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T06:50');
  await press(tonight().finish);
  await sleepUntil('2026-02-02T09:00');
  await press(tonight().start);
  const release = storeSlowly();
  await press(tonight().finish);
  await wait(1);
  await press(tonight().finish);
  await release();
  expect(tonight()).toMatchObject({ night: null, trouble: null, saved: { other: 'stays' } });
});

test.each([
  { without: 'a microphone', motion: true, sound: false, isKept: true, trouble: null },
  { without: 'a sensor', motion: false, sound: true, isKept: true, trouble: 'not-measured' },
  { without: 'both', motion: false, sound: false, isKept: false, trouble: 'not-measured' },
])('without $without a night is kept: $isKept', async ({ motion, sound, isKept, trouble }) => {
  if (!motion) phone().equipment.remove('accelerometer');
  phone().permissions.set('microphone', sound ? 'granted' : 'blocked');
  const { tonight } = await open();
  await press(tonight().start);
  await wait(0.1);
  expect(tonight().trouble).toBe(trouble);
  expect(tonight().night !== null).toBe(isKept);
  expect((await getActiveNight(store, ownerId)) !== null).toBe(isKept);
});

test('whoever allows the microphone in the night hears no more of it, and can be recorded', async () => {
  phone().permissions.set('microphone', 'blocked');
  const { tonight } = await open();
  await press(tonight().start);
  expect(tonight().recording).toBe('refused');

  phone().permissions.set('microphone', 'granted');
  await press(tonight().refresh);
  expect(tonight().recording).toBeNull();
  await press(tonight().resumeRecording);
  expect(tonight().recording).toBe('runs');
});
