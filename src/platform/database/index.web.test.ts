import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { WorkerRequest, WorkerResponse } from './messages';

/** Lets the test choose when and in which order it responds. */
class FakeWorker extends EventTarget {
  static instances: FakeWorker[] = [];
  readonly requests: WorkerRequest[] = [];
  readonly terminate = vi.fn();

  constructor() {
    super();
    FakeWorker.instances.push(this);
  }
  postMessage(request: WorkerRequest) {
    this.requests.push(request);
  }
  respond(data: WorkerResponse) {
    this.dispatchEvent(new MessageEvent('message', { data }));
  }
}

let isLockFree: boolean;

async function openPage() {
  vi.resetModules();
  const { database } = await import('./index.web');
  return database;
}

beforeEach(() => {
  FakeWorker.instances = [];
  isLockFree = true;
  vi.stubGlobal('Worker', FakeWorker);
  vi.stubGlobal('window', { location: { href: 'http://localhost/' } });
  vi.stubGlobal('navigator', {
    locks: {
      request: (_: string, { signal }: { signal?: AbortSignal }, hold: () => unknown) =>
        isLockFree
          ? hold()
          : new Promise((_, reject) => {
              signal?.addEventListener('abort', () => reject(signal.reason));
            }),
    },
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('matches responses and errors to their requests', async () => {
  const database = await (await openPage()).open('ovra.db');
  const soup = database.all('soup', []);
  const salad = database.all('salad', []);

  const [worker] = FakeWorker.instances;
  const [first, second] = worker?.requests ?? [];
  worker?.respond({ id: second?.id ?? 0, error: 'UNIQUE constraint failed' });
  worker?.respond({ id: first?.id ?? 0, result: [{ id: 'soup' }] });

  expect(await soup).toEqual([{ id: 'soup' }]);
  await expect(salad).rejects.toThrow('UNIQUE');
});

test('rejects while another tab holds the database, and opens it after that', async () => {
  const { timeout } = AbortSignal;
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout.call(AbortSignal, 1));
  const { open } = await openPage();
  isLockFree = false;
  await expect((await open('ovra.db')).all('soup', [])).rejects.toThrow('Another tab');
  expect(FakeWorker.instances[0]?.terminate).toHaveBeenCalled();

  isLockFree = true;
  const soup = (await open('ovra.db')).all('soup', []);
  FakeWorker.instances[1]?.respond({ id: 1, result: [] });
  expect(await soup).toEqual([]);
});

test('a lock that comes too late does not take away a database that already answers', async () => {
  const { timeout } = AbortSignal;
  const signal = timeout.call(AbortSignal, 20);
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(signal);
  isLockFree = false;
  const database = await (await openPage()).open('ovra.db');
  const soup = database.all('soup', []);
  const [worker] = FakeWorker.instances;
  worker?.respond({ id: 1, result: [{ id: 'soup' }] });
  expect(await soup).toEqual([{ id: 'soup' }]);

  await vi.waitUntil(() => signal.aborted);
  const salad = database.all('salad', []);
  worker?.respond({ id: 2, result: [] });
  expect(await salad).toEqual([]);
  expect(worker?.terminate).not.toHaveBeenCalled();
});
