import { beforeEach, expect, test, vi } from 'vitest';
import { createHandover } from './session-handover';

beforeEach(() => void vi.useFakeTimers());

test('runs each step in turn, also after one that fails or never ends', async () => {
  const calls: string[] = [];
  const record = (name: string) => async () => void calls.push(name);
  const handover = createHandover([
    { stop: () => Promise.reject(new Error('no recorder')) },
    {
      stop() {
        throw new Error('broken');
      },
    },
    { stop: () => new Promise(() => undefined), handOver: record('alarms') },
    {
      stop: record('night'),
      handOver: async (ownerId) => void calls.push(`reminders: ${ownerId}`),
    },
  ]);

  const changes = [handover.stop(), handover.handOver(null), handover.handOver('noa')];
  await vi.runAllTimersAsync();
  await Promise.all(changes);

  expect(calls).toEqual(['night', 'alarms', 'reminders: null', 'alarms', 'reminders: noa']);
});
