import { expect, test, vi } from 'vitest';
import { recordingWith } from './recording';

const address = 'file:///night';
const microphone = { address, isRecording: () => true, takeLoudness: () => [] };

test('a recording that is stopped twice has one file, and was not ended by itself', async () => {
  const finish = vi.fn(async () => {});
  const { recording, endByItself } = recordingWith({ ...microphone, finish });
  const onEnd = vi.fn();
  recording.onEnd(onEnd);
  expect(recording.status().isRecording).toBe(true);

  const stops = Promise.all([recording.stop(), recording.stop()]);
  endByItself();
  expect(await stops).toEqual([address, address]);
  expect(finish).toHaveBeenCalledOnce();
  expect(onEnd).not.toHaveBeenCalled();
  expect(recording.status()).toMatchObject({ isRecording: false });
});

test('a recording that ends by itself says so once, and still gives its file', async () => {
  const { recording, endByItself } = recordingWith({ ...microphone, finish: async () => {} });
  const onEnd = vi.fn();
  recording.onEnd(onEnd);
  endByItself();
  endByItself();
  expect(onEnd).toHaveBeenCalledOnce();
  expect(recording.status().isRecording).toBe(false);
  expect(await recording.stop()).toBe(address);
});

test('a recording that did not stop goes on, and can be stopped again', async () => {
  const finish = vi.fn().mockRejectedValueOnce(new Error('busy')).mockResolvedValue(undefined);
  const { recording } = recordingWith({ ...microphone, finish });
  await expect(recording.stop()).rejects.toThrow('busy');
  expect(recording.status().isRecording).toBe(true);
  expect(await recording.stop()).toBe(address);
});
