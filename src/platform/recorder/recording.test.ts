/*
 * Tests how `createRecording` ends a recording: by `stop`, by the microphone itself, and after a
 * failed attempt. The microphone is a stub that claims to record throughout, so a status of false
 * can only come from the wrapper's own end time.
 */
import { expect, test, vi } from 'vitest';
import { createRecording } from './recording';

const address = 'file:///night';
const microphone = { address, isRecording: () => true, takeLoudness: () => [] };

test('finishes the file once when stopped twice, without calling onEnd', async () => {
  const finish = vi.fn(async () => {});
  const { recording, handleEnd } = createRecording({ ...microphone, finish });
  const onEnd = vi.fn();
  recording.onEnd(onEnd);
  expect(recording.status().isRecording).toBe(true);

  // The second call arrives while `finish` is still pending and has to share its promise.
  // `handleEnd` then plays the stop event that a requested stop causes.
  const stops = Promise.all([recording.stop(), recording.stop()]);
  handleEnd();
  expect(await stops).toEqual([address, address]);
  expect(finish).toHaveBeenCalledOnce();
  expect(onEnd).not.toHaveBeenCalled();
  expect(recording.status()).toMatchObject({ isRecording: false });
});

test('calls onEnd once when the microphone ends, and still returns the file', async () => {
  const { recording, handleEnd } = createRecording({ ...microphone, finish: async () => {} });
  const onEnd = vi.fn();
  recording.onEnd(onEnd);
  handleEnd();
  // The first call has already begun to complete the file, so this one must not reach the
  // listeners.
  handleEnd();
  expect(onEnd).toHaveBeenCalledOnce();
  expect(recording.status().isRecording).toBe(false);
  expect(await recording.stop()).toBe(address);
});

test('keeps recording if stopping fails, and can be stopped again', async () => {
  // Rejects once, then resolves: a failed attempt must be forgotten, or the second `stop` would
  // return the same rejection.
  const finish = vi.fn().mockRejectedValueOnce(new Error('busy')).mockResolvedValue(undefined);
  const { recording } = createRecording({ ...microphone, finish });
  await expect(recording.stop()).rejects.toThrow('busy');
  expect(recording.status().isRecording).toBe(true);
  expect(await recording.stop()).toBe(address);
});
