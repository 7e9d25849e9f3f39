import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createHandover } from './session-handover';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('each step runs in turn, also after one that fails and one that never ends', async () => {
  const told: string[] = [];
  const tell = (what: string) => async () => void told.push(what);
  const handover = createHandover([
    { stop: () => Promise.reject(new Error('no recorder')) },
    {
      stop() {
        throw new Error('broken');
      },
    },
    { stop: () => new Promise(() => undefined), handOver: tell('alarms') },
    { stop: tell('night'), handOver: async (ownerId) => void told.push(`reminders: ${ownerId}`) },
  ]);

  const changes = [handover.stop(), handover.handOver(null), handover.handOver('noa')];
  await vi.runAllTimersAsync();
  await Promise.all(changes);

  expect(told).toEqual(['night', 'alarms', 'reminders: null', 'alarms', 'reminders: noa']);
});
