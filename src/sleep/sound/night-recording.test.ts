import { afterEach, expect, test, vi } from 'vitest';
import { openTestDatabase } from '@/testing/database';
import {
  endNightSimulation,
  sleep,
  startApplication,
  startNightSimulation,
} from '@/testing/night-simulation';

afterEach(endNightSimulation);

/** Somebody snores for ten minutes of a night. */
async function snoring() {
  startNightSimulation('2026-02-01T23:00:05+02:00');
  const app = await startApplication(openTestDatabase());
  app.phone.sound.hear({ like: 'snoring' });
  const { recorder } = await import('@/platform/recorder');
  const start = vi.spyOn(recorder, 'start');
  const night = await app.goodNight();
  await sleep(10);
  const microphones = async () => {
    const recordings = await Promise.all(start.mock.results.map(({ value }) => value));
    return recordings.map((recording) => recording.status().isRecording);
  };
  const operations = {
    ...(await import('../tonight/record/active-night')),
    ...(await import('../tonight/record/finish-night')),
    ...(await import('./night-recording')),
    ...(await import('./owner-recordings')),
  };
  return { ...app, ...operations, night, microphones };
}

async function files() {
  const { files } = await import('@/platform/files');
  return files.list(files.folderAddress('cache', 'Audio'));
}

test('nobody listens any more once a night was cancelled, and no file is left', async () => {
  const { store, night, microphones, ...app } = await snoring();
  expect(await app.cancelNight(store, night)).toBeNull();
  await app.endNightRecordings(night.ownerId);
  await expect.poll(microphones).toEqual([false]);
  await expect.poll(files).toEqual([]);
  expect(await app.recordNight(store, night)).toBe('no-night');
});

test('a recording that ends is in its night at once with its sounds, and another can follow', async () => {
  const { store, night, microphones, ...app } = await snoring();
  await app.endNightRecordings();
  const first = (await app.getActiveNight(store, night.ownerId))?.recordingSegments[0];
  expect(first?.durationMs).toBeCloseTo(600_000, -4);
  expect(first?.events.map(({ kind }) => kind)).toEqual(Array(11).fill('snore'));
  expect(await files()).toMatchObject([{ address: first?.uri }]);

  expect(await app.recordNight(store, night)).toBe('started');
  expect(await microphones()).toEqual([false, true]);
  await sleep(1);
  expect(await app.ownerRecordingPaths(store, night.ownerId)).toHaveLength(2);
  expect(await microphones()).toEqual([false, false]);
});

test('a recording that begins while the night ends does not go on', async () => {
  const { store, night, microphones, ...app } = await snoring();
  const begins = app.recordNight(store, night);
  await app.endNightRecordings();
  expect(await begins).toBe('no-night');
  expect(await microphones()).not.toContain(true);
});

test('without the permission, and after a whole day, nothing is recorded', async () => {
  const { store, night, ...app } = await snoring();
  app.phone.permissions.set('microphone', 'ask');
  expect(await app.recordNight(store, night)).toBe('permission');
  app.phone.permissions.set('microphone', 'granted');
  await sleep(17 * 60);
  expect(await app.recordNight(store, night)).toBe('no-night');
});
