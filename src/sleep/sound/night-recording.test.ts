/*
 * Runs whole nights on a simulated phone to check how recordings start, end and attach to their
 * night. Each test begins with ten minutes of recorded snoring, then drives the operations
 * directly and looks at the microphones, the audio files and the stored night. The simulation is
 * ended after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openTestDatabase } from '@/testing/database';
import {
  endNightSimulation,
  sleep,
  startApplication,
  startNightSimulation,
} from '@/testing/night-simulation';

afterEach(endNightSimulation);

/** A night that has been recorded for ten minutes of snoring. */
async function recordSnoring() {
  startNightSimulation('2026-02-01T23:00:05+02:00');
  const app = await startApplication(openTestDatabase());
  app.phone.sound.hear({ like: 'snoring' });
  const { recorder } = await import('@/platform/recorder');
  const start = vi.spyOn(recorder, 'start');
  const night = await app.goodNight();
  await sleep(10);
  // Lists the recordings in the order they were started, true while one still runs. The spy holds
  // the promises that start returned, so they are awaited first.
  const microphones = async () => {
    const recordings = await Promise.all(start.mock.results.map(({ value }) => value));
    return recordings.map((recording) => recording.status().isRecording);
  };
  const operations = {
    ...(await import('../active-night/active-night')),
    ...(await import('../tonight/record/commit-finished-night')),
    ...(await import('./night-recording')),
    ...(await import('./owner-recordings')),
  };
  return { ...app, ...operations, night, microphones };
}

async function files() {
  const { files } = await import('@/platform/files');
  return files.list(files.folderAddress('cache', 'Audio'));
}

test('stops the microphone and deletes the file when the night is cancelled', async () => {
  const { store, night, microphones, ...app } = await recordSnoring();
  expect(await app.cancelNight(store, night)).toBeNull();
  // A cancelled night can no longer take the recording, so ending it deletes the file instead of
  // attaching it.
  await app.endNightRecordings(night.ownerId);
  await expect.poll(microphones).toEqual([false]);
  await expect.poll(files).toEqual([]);
  expect(await app.recordNight(store, night)).toBe('no-night');
});

test('attaches an ended recording with its sounds to the night, and can start another', async () => {
  const { store, night, microphones, ...app } = await recordSnoring();
  await app.endNightRecordings();
  const first = (await app.getActiveNight(store, night.ownerId))?.recordingSegments[0];
  // A precision of -4 allows a difference of up to 5 seconds from ten minutes.
  expect(first?.durationMs).toBeCloseTo(600_000, -4);
  const minutes = first?.events.map(({ kind, startT }) => `${kind} ${Math.floor(startT / 60_000)}`);
  expect([...new Set(minutes)]).toEqual(Array.from({ length: 10 }, (_, index) => `snore ${index}`));
  expect(await files()).toMatchObject([{ address: first?.uri }]);

  expect(await app.recordNight(store, night)).toBe('started');
  expect(await microphones()).toEqual([false, true]);
  await sleep(1);
  // After the owner's paths are read, the second recording must have stopped too.
  expect(await app.ownerRecordingPaths(store, night.ownerId)).toHaveLength(2);
  expect(await microphones()).toEqual([false, false]);
});

test('ends a recording that is still starting when the night ends', async () => {
  const { store, night, microphones, ...app } = await recordSnoring();
  // Not awaited, so that the next call cancels the start while it is under way. The recorder may
  // still start, but recordNight then sees the aborted signal and ends the recording itself.
  const begins = app.recordNight(store, night);
  await app.endNightRecordings();
  expect(await begins).toBe('no-night');
  expect(await microphones()).not.toContain(true);
});

test('records nothing without permission, or for a night older than 16 hours', async () => {
  const { store, night, ...app } = await recordSnoring();
  app.phone.permissions.set('microphone', 'ask');
  expect(await app.recordNight(store, night)).toBe('permission');
  app.phone.permissions.set('microphone', 'granted');
  // With the ten minutes already recorded, the night is now over 17 hours old.
  await sleep(17 * 60);
  expect(await app.recordNight(store, night)).toBe('no-night');
});
