// @vitest-environment jsdom
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { alarmSoundSource } from '@/platform/night-module/alarm-sound-source';
import { phone } from '@/testing/phone';
import { setSleepAlarmNotificationOwner } from './alarm-owner';
import { testSavedSleepAlarm } from './alarm-test';
import { playAlarm } from './play-alarm';
import { DEFAULT_SLEEP_ALARM } from './sleep-alarms';

/**
 * Vitest moves `vi.mock` above the imports, so the objects its factory uses have to be created
 * earlier still, with `vi.hoisted`.
 */
const { open, sound } = vi.hoisted(() => {
  const sound = { play: vi.fn(), setVolume: vi.fn(), release: vi.fn() };
  return { sound, open: vi.fn(async () => sound) };
});
vi.mock('@/platform/player', () => ({ player: { open, isAvailable: async () => true } }));

const wake = { ownerId: 'dana', alarmId: 'work', title: 'בוקר טוב', body: 'להעיר עד 07:00' };
/**
 * Whole percents avoid comparing fractions: 0.08 becomes 8. When nothing rings, only a volume of 0
 * is left.
 */
const heard = () => {
  const { volume, ...ring } = phone().alarmSound.ringing() ?? { volume: 0 };
  return { ...ring, volume: Math.round(volume * 100) };
};

beforeEach(async () => {
  // The fade uses both `setInterval` and `Date.now`, and fake timers move the two together.
  vi.useFakeTimers();
  phone().permissions.set('notifications', 'granted');
  // The owner must match the one in `wake`, or the native module refuses to ring.
  await setSleepAlarmNotificationOwner('dana');
});

test('rings with a notification and rising volume until it is stopped', async () => {
  // 'orbit' is a retired sound, so `resolveAlarmSound` turns it into 'pulse' before it reaches the
  // phone.
  const playback = await playAlarm('orbit', 15, wake);
  expect(heard()).toEqual({ sound: 'pulse', alarmId: 'work', volume: 8 });
  expect(phone().notifications.entries()).toMatchObject([{ title: 'בוקר טוב' }]);
  await vi.advanceTimersByTimeAsync(7500);
  expect(heard().volume).toBe(54);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(heard().volume).toBe(100);

  await playback?.stop();
  expect(phone().alarmSound.ringing()).toBeNull();
  expect(phone().notifications.entries()).toEqual([]);
});

test('plays nothing when the native module refuses to ring', async () => {
  // With `wake`, a refusal by the native module is final: `playAlarm` returns null and doesn't try
  // the player of the application.
  expect(await playAlarm('bell', 15, { ...wake, ownerId: 'omer' })).toBeNull();
  expect(phone().alarmSound.ringing()).toBeNull();
});

test('plays in the application without the native module, and stops once', async () => {
  phone().equipment.remove('OvraSleep');
  const playback = await playAlarm('bell', 15, wake);
  expect(open).toHaveBeenCalledExactlyOnceWith(alarmSoundSource('bell'), {
    loop: true,
    volume: 0.08,
  });
  // A fade of 15 s in steps of 500 ms sets the volume 30 times. The minute that passes shows that
  // the interval ends itself after the last step.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(sound.setVolume).toHaveBeenCalledTimes(30);
  expect(sound.setVolume).toHaveBeenLastCalledWith(1);

  // Both calls get the same promise from `stop`, so the sound is released once.
  await Promise.all([playback?.stop(), playback?.stop()]);
  expect(sound.release).toHaveBeenCalledOnce();

  // The sound is already open when `play` fails, so `playInApp` has to release it before it gives
  // null. That is the second release.
  sound.play.mockRejectedValueOnce(new Error('no sound'));
  expect(await playAlarm('bell', 0)).toBeNull();
  expect(sound.release).toHaveBeenCalledTimes(2);
});

describe('the test of a saved alarm', () => {
  const alarm = { ...DEFAULT_SLEEP_ALARM, id: 'work', enabled: true };
  test.each([
    { when: 'it is on', status: 'scheduled', stops: 1 },
    { when: 'it is off', alarms: [{ ...alarm, enabled: false }], status: 'failed', stops: 0 },
    { when: 'it is deleted meanwhile', later: [], status: 'failed', stops: 1 },
    { when: 'the owner has changed', isCurrent: false, status: 'stale-owner', stops: 0 },
  ])('gives $status when $when', async ({ alarms = [alarm], later, isCurrent, status, stops }) => {
    // The list can change while the preview stops, which is why `testSavedSleepAlarm` reads it
    // again after that wait.
    let saved = alarms;
    const stopPreview = vi.fn(async () => {
      saved = later ?? saved;
    });
    const answer = await testSavedSleepAlarm({
      alarmId: 'work',
      ownerId: 'dana',
      stillCurrent: () => isCurrent ?? true,
      savedAlarms: () => saved,
      stopPreview,
      // It would accept any alarm, so the other results come from the checks in
      // `testSavedSleepAlarm`.
      schedule: async () => 'scheduled',
    });
    expect(answer).toBe(status);
    expect(stopPreview).toHaveBeenCalledTimes(stops);
  });
});
