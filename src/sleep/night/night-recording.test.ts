/*
 * Runs whole nights through the application on a simulated phone and checks what happens to the
 * microphone, the audio files and the night record. Each test begins with ten minutes of snoring,
 * then cancels, ends or resumes the recording. The recorder is watched from before the night
 * begins, so each recording it starts can be asked for its state later.
 */
import { afterEach, expect, test, vi } from 'vitest';
import {
  type Application,
  leaveBedroom,
  prepareBedroom,
  SLEEPER,
  sleep,
  startApplication,
} from '@/testing/bedroom';
import { openTestDatabase } from '@/testing/database';

afterEach(leaveBedroom);

/** Somebody snores for ten minutes of a night. */
async function snoring() {
  prepareBedroom('2026-02-01T23:00:20+02:00');
  const app = await startApplication(openTestDatabase());
  app.phone.sound.hear({ like: 'snoring' });
  const { recorder } = await import('@/platform/recorder');
  // Must come before goodNight, or the first recording would be missing from the results.
  const start = vi.spyOn(recorder, 'start');
  const night = await app.goodNight();
  await sleep(10);
  // Gives one value for each recording, in the order they were started, with the state at the time
  // of the call.
  const microphones = async () => {
    const recordings = await Promise.all(start.mock.results.map(({ value }) => value));
    return recordings.map((recording) => recording.status().isRecording);
  };
  return { app, night, microphones };
}

async function files() {
  const { files } = await import('@/platform/files');
  return files.list(files.folderAddress('cache', 'Audio'));
}

const recorded = async ({ night, store }: Application) =>
  (await night.getActiveNight(store, SLEEPER))?.recordingSegments;

test('nobody listens any more once a night was cancelled, and no file is left', async () => {
  const { app, night, microphones } = await snoring();
  expect(await app.night.cancelNight(app.store, night)).toBeNull();
  await sleep(1);
  // Polled, because the recorder may stop and the file may go some time after cancelNight has
  // resolved.
  await expect.poll(microphones).toEqual([false]);
  await expect.poll(files).toEqual([]);
  expect(await app.night.resumeNightAudio(app.store, night)).toBe('no-night');
});

test('a recording that ends is in its night at once, and another one can follow', async () => {
  const { app, night, microphones } = await snoring();
  await app.night.endNightRecordings();
  const [first] = (await recorded(app)) ?? [];
  // A precision of -4 allows a difference of less than 5000 ms from ten minutes.
  expect(first?.durationMs).toBeCloseTo(600_000, -4);
  expect(first?.events.length).toBeGreaterThan(140);
  expect(await files()).toMatchObject([{ address: first?.uri }]);

  expect(await app.night.resumeNightAudio(app.store, night)).toBe('started');
  expect(await microphones()).toEqual([false, true]);
  await sleep(1);
  expect(await app.night.ownerRecordingPaths(app.store, SLEEPER)).toHaveLength(2);
  // Asking for the paths has also ended the second recording, which was still running.
  expect(await microphones()).toEqual([false, false]);
});

test('a recording that begins while the night ends does not go on', async () => {
  const { app, night, microphones } = await snoring();
  // Not awaited, so that the start and the end of the recording overlap.
  const begins = app.night.resumeNightAudio(app.store, night);
  await app.night.endNightRecordings();
  expect(await begins).toBe('no-night');
  expect(await microphones()).not.toContain(true);
});

test('without the permission, and after a whole day, nothing is recorded', async () => {
  const { app, night } = await snoring();
  app.phone.permissions.set('microphone', 'ask');
  expect(await app.night.resumeNightAudio(app.store, night)).toBe('permission');
  app.phone.permissions.set('microphone', 'granted');
  // 17 hours, past the 16 after which getActiveNight calls a night stale.
  await sleep(17 * 60);
  expect(await app.night.resumeNightAudio(app.store, night)).toBe('no-night');
});
