import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const openDatabaseAsync = vi.hoisted(() => vi.fn());
vi.mock('expo-sqlite', () => ({ openDatabaseAsync }));

const getDirectory = vi.fn();

async function openPage() {
  vi.resetModules();
  const { database } = await import('./index.web');
  return database;
}

beforeEach(() => {
  vi.useFakeTimers();
  openDatabaseAsync.mockReset().mockResolvedValue({ execAsync: async () => undefined });
  getDirectory.mockReset().mockResolvedValue({});
  vi.stubGlobal('navigator', {
    locks: { request: async (_: string, __: object, hold: (lock: object) => unknown) => hold({}) },
    storage: { getDirectory },
  });
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a reload waits until the page before has let go of the files', async () => {
  const database = await openPage();
  const held = new Error('Access Handles cannot be created');
  openDatabaseAsync.mockRejectedValueOnce(held).mockRejectedValueOnce(held);

  const opened = database.open('ovra.db');
  await vi.advanceTimersByTimeAsync(1000);
  expect(await opened).toBeDefined();
});

test('a database that never opens is given up, at once where the browser keeps no files', async () => {
  openDatabaseAsync.mockRejectedValue(new Error('broken'));
  const broken = expect((await openPage()).open('ovra.db')).rejects.toThrow('broken');
  await vi.advanceTimersByTimeAsync(11_000);
  await broken;

  getDirectory.mockRejectedValue(new Error('no files'));
  await expect((await openPage()).open('ovra.db')).rejects.toThrow('no files');
});
