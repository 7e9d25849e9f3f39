// @vitest-environment jsdom

import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { player } from '@/platform/player';
import type { Player } from '@/platform/player/types';
import { MINUTE_MS } from '@/platform/time-units';
import type { OwnerScope } from '@/screen/owner-scope';
import { useRecordVersion } from '@/screen/use-record-version';
import { EVERY_DAY, minuteOfDayInZone } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { endNightSimulation, startNightSimulation } from '@/testing/night-simulation';
import { phone } from '@/testing/phone';
import { endNight, getActiveNight } from '../active-night/active-night';
import { scheduleSleepAlarmSnooze } from '../alarm/alarm-occurrence';
import { setSleepAlarmNotificationOwner } from '../alarm/alarm-owner';
import { syncSleepAlarmNotifications } from '../alarm/alarm-schedule';
import { rememberAlarmDismissal } from '../alarm/dismissed-alarms';
import { type SleepAlarm, saveSleepAlarms } from '../alarm/sleep-alarms';
import { getNight } from '../get-nights';
import { loadNightModule } from '../night-module';
import { endNightRecordings } from '../sound/night-recording';
import { saveSleepSoundPreference } from '../sound/sound-preference';
import { useTonight } from './use-tonight';

const ownerId = 'dana';
const timeZone = 'Asia/Jerusalem';
let store: MemoryStore;

const alarm: SleepAlarm = {
  id: 'work',
  enabled: true,
  wakeTime: '07:00',
  weekdays: EVERY_DAY,
  windowMinutes: 30,
  sound: 'bell',
  fadeInSeconds: 0,
};

/** Lets minutes pass while the application runs. */
const wait = (minutes: number) =>
  act(() => vi.advanceTimersByTimeAsync(Math.max(1, minutes * MINUTE_MS)));

/** Moves the clock on without running timers, as while the phone suspends the application. */
async function sleepUntil(time: string) {
  vi.setSystemTime(new Date(`${time}+02:00`));
  await wait(1);
}

beforeEach(async () => {
  startNightSimulation('2026-02-01T23:00:00+02:00');
  phone().permissions.set('microphone', 'granted');
  phone().permissions.set('notifications', 'granted');
  phone().equipment.install('accelerometer');
  phone().sound.hear({ like: 'quiet' });
  store = new MemoryStore();
  await store.init();
  await saveSleepAlarms(store, ownerId, [alarm]);
  await setSleepAlarmNotificationOwner(ownerId);
});
afterEach(async () => {
  // A running recording would end in the next test.
  const ended = endNightRecordings().catch(() => undefined);
  await wait(0.1);
  await ended;
  endNightSimulation();
});

/** Opens the application. After `close` it can be opened again, as by a new process. */
async function open() {
  let work = new AbortController();
  const { result, rerender, unmount } = renderHook(() => {
    const { version } = useRecordVersion(ownerId);
    const scope: OwnerScope = {
      store,
      ownerId,
      isDemo: false,
      signal: work.signal,
      isEnabled: true,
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
    work.abort();
    unmount();
  };
  /** The record goes on with a new signal. */
  const failToDelete = async () => {
    work.abort();
    await wait(1);
    work = new AbortController();
    rerender();
  };
  return { tonight: () => result.current, close, failToDelete };
}

/** Starts an action and lets half a second pass, whether or not it has ended. */
async function press(work: () => Promise<unknown>) {
  await act(async () => {
    void work();
    await vi.advanceTimersByTimeAsync(500);
  });
}

test('measures a night over a restart, rings, snoozes, and stores the night when dismissed', async () => {
  await saveSleepAlarms(store, ownerId, [{ ...alarm, id: 'off', enabled: false }, alarm]);
  const evening = await open();
  await press(evening.tonight().start);
  expect(evening.tonight()).toMatchObject({ isMeasured: true, recording: 'runs', problem: null });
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
  // Planned as a notification too, in case that the application is closed.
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

describe('a second alarm that rings after the one of the night', () => {
  const shown = () => phone().notifications.entries();

  async function sleepUntilFirst() {
    const alarms = [alarm, { ...alarm, id: 'second', wakeTime: '07:15' }];
    await saveSleepAlarms(store, ownerId, alarms);
    const { tonight } = await open();
    await press(tonight().start);
    await sleepUntil('2026-02-02T07:00');
    await syncSleepAlarmNotifications(alarms, ownerId);
    return tonight;
  }

  test.each([
    { button: 'dismissAlarm', ringsLater: null },
    { button: 'snoozeAlarm', ringsLater: 'windowEnd' },
  ] as const)('is stopped by $button', async ({ button, ringsLater }) => {
    const tonight = await sleepUntilFirst();
    await wait(15);
    expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'second' });
    await press(tonight()[button]);
    expect(shown()).toEqual([]);
    await wait(11);
    expect(tonight().ringing).toBe(ringsLater);
  });

  test('is stopped by getting up during a snooze', async () => {
    const tonight = await sleepUntilFirst();
    await wait(8);
    await press(tonight().snoozeAlarm);
    await wait(7);
    expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'second' });
    await press(tonight().finish);
    expect(shown()).toEqual([]);
  });

  test('no longer rings after its snooze when the night was ended', async () => {
    const tonight = await sleepUntilFirst();
    await wait(15);
    const second = shown().find(({ id }) => id.includes('second'));
    await press(() => phone().notifications.press(second?.id ?? '', 'ovra-sleep-snooze'));
    await press(tonight().dismissAlarm);
    await wait(11);
    expect(shown()).toEqual([]);
  });

  test('rings on when the first one is turned off in the tray after a snooze', async () => {
    const tonight = await sleepUntilFirst();
    await wait(8);
    await press(tonight().snoozeAlarm);
    await wait(11);
    const [snoozed, second] = shown();
    await press(() => phone().notifications.press(snoozed?.id ?? '', 'ovra-sleep-dismiss'));
    expect(tonight().saved).toMatchObject({ date: '2026-02-02' });
    expect(shown()).toEqual([second]);
    expect(second?.id).toBe('ovra-sleep-alarm-second-1');
  });
});

test('rings at the new time when the alarm is edited during the night', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await saveSleepAlarms(store, ownerId, [{ ...alarm, wakeTime: '06:00' }]);
  await press(tonight().followSavedAlarms);
  expect(tonight().night?.alarm.wakeTime).toBe('06:00');
  await sleepUntil('2026-02-02T06:00');
  expect(tonight().ringing).toBe('windowEnd');
});

test.each([
  { edit: 'moving the alarm', alarms: [{ ...alarm, wakeTime: '07:40' }], wakeTime: '07:40' },
  {
    edit: 'adding another',
    alarms: [alarm, { ...alarm, id: 'other', wakeTime: '07:40' }],
    wakeTime: '07:00',
  },
])('after $edit during a snooze, the night ends at $wakeTime', async ({ alarms, wakeTime }) => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T07:00');
  await press(tonight().snoozeAlarm);
  await saveSleepAlarms(store, ownerId, alarms);
  await press(tonight().followSavedAlarms);
  expect(tonight().night?.alarm.wakeTime).toBe(wakeTime);
});

test('applies the last of two edits of an alarm in quick succession', async () => {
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

test('rings again for a second night that starts before the wake time', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  // The early ring is dismissed in the notification tray.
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

test('continues the night when the alarm was dismissed while the application was closed', async () => {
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
  { answer: 'dismissed', give: () => rememberAlarmDismissal(store, ownerId, alarm.id) },
  { answer: 'snoozed', give: () => scheduleSleepAlarmSnooze(alarm.id, ownerId) },
])(
  'does not ring at once for an alarm that was $answer and then moved to tomorrow',
  async ({ give }) => {
    const evening = await open();
    await press(evening.tonight().start);
    evening.close();
    vi.setSystemTime(new Date('2026-02-02T07:01+02:00'));
    await give();
    await saveSleepAlarms(store, ownerId, [{ ...alarm, wakeTime: '06:45' }]);
    const { tonight } = await open();
    await wait(2);
    expect(tonight()).toMatchObject({ ringing: null, night: { alarm } });
  },
);

test('stores the night when the application is closed right after the finish', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  await sleepUntil('2026-02-02T05:30');
  void evening.tonight().finish();
  evening.close();
  await wait(0.1);
  expect(await getNight(store, ownerId, '2026-02-02')).toMatchObject({ source: 'sensor' });
});

test('stores a finished night at the next start when the application died before', async () => {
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

test.each([
  { time: '2026-02-02T20:00', ringing: null },
  { time: '2026-02-05T07:00', ringing: { alarmId: 'work' } },
  { time: '2026-02-23T07:00', ringing: { alarmId: 'work' } },
])(
  'ends a forgotten night when the application is opened at $time, and lets the alarm of that day ring',
  async ({ time, ringing }) => {
    const evening = await open();
    await press(evening.tonight().start);
    evening.close();
    vi.setSystemTime(Date.parse(`${time}+02:00`) - MINUTE_MS);
    await syncSleepAlarmNotifications([alarm], ownerId);
    await sleepUntil(time);

    const { tonight } = await open();
    await wait(0.1);
    expect(tonight()).toMatchObject({ night: null, problem: null, saved: { date: '2026-02-02' } });
    expect(await getNight(store, ownerId, '2026-02-02')).toMatchObject({ timeInBedMinutes: 480 });
    if (ringing) expect(phone().alarmSound.ringing()).toMatchObject(ringing);
    else expect(phone().alarmSound.ringing()).toBeNull();
    await press(tonight().start);
    expect(tonight()).toMatchObject({ isMeasured: true, night: { ownerId } });
  },
);

test("leaves the next day's alarm to the phone in a forgotten night, also after a snooze", async () => {
  const { tonight } = await open();
  await press(tonight().start);
  vi.setSystemTime(new Date('2026-02-02T14:30+02:00'));
  const tomorrow = { ...alarm, wakeTime: '06:00' };
  await saveSleepAlarms(store, ownerId, [tomorrow]);
  await press(tonight().followSavedAlarms);

  vi.setSystemTime(new Date('2026-02-03T05:50+02:00'));
  await syncSleepAlarmNotifications([tomorrow], ownerId);
  for (const button of ['ovra-sleep-snooze', 'ovra-sleep-dismiss']) {
    await wait(11);
    expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'work' });
    expect(tonight().ringing).toBeNull();
    const [shown] = phone().notifications.entries();
    await press(() => phone().notifications.press(shown?.id ?? '', button));
    expect(phone().alarmSound.ringing()).toBeNull();
  }
  expect(tonight()).toMatchObject({ night: null, saved: { date: '2026-02-02' } });
});

test('keeps ringing when the application is closed', async () => {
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

/** Turns over in the window of the alarm, which then rings early. */
function turnOver() {
  for (const time of ['03:00', '04:00', '06:33', '06:34']) {
    phone().motion.turn({ at: Date.parse(`2026-02-02T${time}+02:00`), seconds: 40, strength: 0.2 });
  }
}

test('rings again at the wake time when nobody answers an early ring', async () => {
  phone().permissions.set('notifications', 'blocked');
  const { tonight } = await open();
  await press(tonight().start);
  turnOver();
  await sleepUntil('2026-02-02T06:25');
  await wait(15);
  expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'work' });
  await wait(15);
  expect(phone().alarmSound.ringing()).toBeNull();
  await wait(5);
  expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'work' });
});

test('turning the alarm off ends both rings of the application itself', async () => {
  phone().equipment.remove('OvraSleep');
  const sound = { play: vi.fn(), setVolume: vi.fn(), release: vi.fn() };
  vi.spyOn(player, 'open').mockResolvedValue(sound as unknown as Player);
  const { tonight } = await open();
  await press(tonight().start);
  turnOver();
  await sleepUntil('2026-02-02T06:15');
  await wait(50);
  await press(tonight().dismissAlarm);
  expect(sound.play).toHaveBeenCalledTimes(2);
  expect(sound.release).toHaveBeenCalledTimes(2);
});

test('analyzes the recording of a night that ended behind a locked screen on return', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T06:00');
  act(phone().application.leave);
  await press(tonight().finish);
  await wait(5);
  const status = async () => (await getNight(store, ownerId, '2026-02-02'))?.audioAnalysis?.status;
  expect(await status()).toBe('unavailable');

  act(phone().application.open);
  await wait(5);
  expect(await status()).toBe('complete');
});

test('leaves the planned alarm on when the night is finished before its window', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T06:20');
  await syncSleepAlarmNotifications([alarm], ownerId);
  await press(tonight().finish);
  expect(tonight().night).toBeNull();
  await wait(40);
  expect(phone().alarmSound.ringing()).toMatchObject({ alarmId: 'work' });
});

test('plans the snooze before it stops the sound', async () => {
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

/** Lets every attempt to end the active night fail, until the returned function is called. */
function failToEndNight() {
  const { change } = MemoryStore.prototype;
  const changing = vi.spyOn(MemoryStore.prototype, 'change');
  changing.mockImplementation(async function (this: MemoryStore, changes) {
    if (changes.some((one) => 'from' in one && one.from === 'app_meta')) throw new Error('busy');
    return change.call(this, changes);
  });
  return () => changing.mockRestore();
}

test('keeps the time of the first finish when storing the night fails repeatedly', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  const night = await getActiveNight(store, ownerId);
  evening.close();
  if (night) await endNight(store, night, Date.parse('2026-02-02T07:02+02:00'));

  vi.setSystemTime(new Date('2026-02-02T12:00+02:00'));
  const release = failToEndNight();
  const noon = await open();
  await wait(0.1);
  expect(noon.tonight().problem).toBe('not-finished');
  noon.close();
  release();

  vi.setSystemTime(new Date('2026-02-02T16:00+02:00'));
  await open();
  await wait(0.1);
  expect(await getNight(store, ownerId, '2026-02-02')).toMatchObject({ timeInBedMinutes: 482 });
});

test.each([
  { action: 'resuming a night', first: 'dismissAlarm', next: 'resumeMeasuring' },
  { action: 'failing to cancel it', first: 'cancel', next: null },
] as const)('does not finish a night by itself after $action', async ({ first, next }) => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T07:00');
  const release = failToEndNight();
  await press(tonight()[first]);
  expect(tonight().problem).toBe('not-finished');
  if (next) await press(tonight()[next]);
  release();

  await wait(1);
  await press(tonight().refresh);
  expect(tonight()).toMatchObject({ saved: null, night: { alarm: { id: 'work' } } });
});

test.each(['before the night', 'in the night'])(
  'rings by the local clock after a flight %s',
  async (flown) => {
    // The script engine keeps the old time zone until the application is restarted.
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

test('keeps a dismissed alarm silent while its night cannot be stored', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T07:00');
  expect(tonight().ringing).toBe('windowEnd');
  const busy = Promise.withResolvers<void>();
  void withWorkoutOwnerLock(store, ownerId, () => busy.promise);
  await press(tonight().dismissAlarm);
  await press(tonight().snoozeAlarm);
  await wait(5);
  expect(tonight()).toMatchObject({ problem: 'still-finishing', ringing: null, snoozed: null });
  expect(phone().alarmSound.ringing()).toBeNull();
  busy.resolve();
});

test('rings after a snooze also over a restart, but not hours later', async () => {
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

test('getting up ends a snooze from before the application was closed', async () => {
  const before = await open();
  await press(before.tonight().start);
  await sleepUntil('2026-02-02T06:40');
  await scheduleSleepAlarmSnooze(alarm.id, ownerId);
  before.close();

  const { tonight } = await open();
  await press(tonight().finish);
  const planned = phone().notifications.scheduled();
  expect(planned.map(({ id }) => id)).not.toContain('ovra-sleep-alarm-snooze-work');
});

test('keeps recording while the application is closed, and shows when that stops', async () => {
  const evening = await open();
  await press(evening.tonight().start);
  evening.close();
  const { tonight } = await open();
  expect(tonight().recording).toBe('runs');
  await press(async () => phone().sound.interrupt());
  expect(tonight().recording).toBe('ended-early');
});

test('reads the sound preference again after a failure, and does not overwrite it before', async () => {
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

test('can finish a night again after a timeout, and keeps the time of the first attempt', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T05:30');
  const busy = Promise.withResolvers<void>();
  void withWorkoutOwnerLock(store, ownerId, () => busy.promise);
  await press(tonight().finish);
  await wait(10);
  expect(tonight()).toMatchObject({ problem: 'still-finishing', working: null });
  expect(tonight().night).not.toBeNull();

  busy.resolve();
  await press(tonight().finish);
  expect(tonight()).toMatchObject({ night: null, problem: null });
  const stored = await getNight(store, ownerId, '2026-02-02');
  expect(stored?.timeInBedMinutes).toBeLessThan(395);
});

/** Holds back the write that stores a night, until the returned function is called. */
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
  { when: 'no other button is pressed', isCancelled: false },
  { when: 'the night is cancelled too late', isCancelled: true },
])('shows a night as saved after a slow write when $when', async ({ isCancelled }) => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T05:30');
  const release = storeSlowly();
  await press(tonight().finish);
  await wait(1);
  expect(tonight().problem).toBe('still-finishing');
  if (isCancelled) await press(tonight().cancel);
  await release();
  expect(tonight()).toMatchObject({ night: null, problem: null, saved: { date: '2026-02-02' } });
});

test('an action that ends while the record could not be deleted leaves the buttons usable', async () => {
  const { tonight, failToDelete } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T05:30');
  void tonight().finish();
  await failToDelete();
  expect(tonight().working).toBeNull();
});

test('tells for a second that the night has just ended', async () => {
  const { tonight } = await open();
  await press(tonight().start);
  await sleepUntil('2026-02-02T06:50');
  await press(tonight().finish);
  expect(tonight()).toMatchObject({ night: null, hasJustEnded: true });
  await wait(0.1);
  expect(tonight().hasJustEnded).toBe(false);
});

test('shows no failure when a nap that gives way to the night is finished twice', async () => {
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
  expect(tonight()).toMatchObject({ night: null, problem: null, saved: { other: 'stays' } });
});

test.each([
  { without: 'a microphone', motion: true, sound: false, isKept: true, problem: null },
  { without: 'a sensor', motion: false, sound: true, isKept: true, problem: 'not-measured' },
  { without: 'both', motion: false, sound: false, isKept: false, problem: 'not-measured' },
])('starts a night without $without: $isKept', async ({ motion, sound, isKept, problem }) => {
  if (!motion) phone().equipment.remove('accelerometer');
  phone().permissions.set('microphone', sound ? 'granted' : 'blocked');
  const { tonight } = await open();
  await press(tonight().start);
  await wait(0.1);
  expect(tonight().problem).toBe(problem);
  expect(tonight().night !== null).toBe(isKept);
  expect(tonight().isMeasured).toBe(isKept ? motion : null);
  expect((await getActiveNight(store, ownerId)) !== null).toBe(isKept);

  await press(tonight().refresh);
  expect(tonight().problem).toBe(problem);
  await press(async () => tonight().noteReadiness({ motion: 'continuous', mayRecord: true }));
  expect(tonight().problem).toBeNull();
});

test('can record after the microphone was allowed during the night', async () => {
  phone().permissions.set('microphone', 'blocked');
  const { tonight } = await open();
  await press(tonight().start);
  expect(tonight().recording).toBe('refused');

  await press(tonight().refresh);
  expect(tonight().recording).toBe('refused');
  phone().permissions.set('microphone', 'granted');
  await press(async () => tonight().noteReadiness({ motion: 'continuous', mayRecord: true }));
  expect(tonight().recording).toBeNull();
  await press(tonight().resumeRecording);
  expect(tonight().recording).toBe('runs');
});
