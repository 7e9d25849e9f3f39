import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Answer, Question } from './messages';

/** Answers with the text it was sent, late and in the order of its choice. */
class PretendWorker extends EventTarget {
  static made: PretendWorker[] = [];
  readonly questions: Question[] = [];
  readonly terminate = vi.fn();

  constructor() {
    super();
    PretendWorker.made.push(this);
  }
  postMessage(question: Question) {
    this.questions.push(question);
  }
  answer(data: Answer) {
    this.dispatchEvent(new MessageEvent('message', { data }));
  }
}

let isFree: boolean;

async function openPage() {
  vi.resetModules();
  const { database } = await import('./index.web');
  return database;
}

beforeEach(() => {
  PretendWorker.made = [];
  isFree = true;
  vi.stubGlobal('Worker', PretendWorker);
  vi.stubGlobal('window', { location: { href: 'http://localhost/' } });
  vi.stubGlobal('navigator', {
    locks: {
      request: (_: string, { signal }: { signal?: AbortSignal }, hold: () => unknown) =>
        isFree
          ? hold()
          : new Promise((_, reject) => {
              signal?.addEventListener('abort', () => reject(signal.reason));
            }),
    },
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
});

test('everybody hears the answer to their own question, also that it failed', async () => {
  const database = await (await openPage()).open('ovra.db');
  const soup = database.all('soup', []);
  const salad = database.all('salad', []);

  const [worker] = PretendWorker.made;
  const [first, second] = worker?.questions ?? [];
  worker?.answer({ id: second?.id ?? 0, error: 'UNIQUE constraint failed' });
  worker?.answer({ id: first?.id ?? 0, result: [{ id: 'soup' }] });

  expect(await soup).toEqual([{ id: 'soup' }]);
  await expect(salad).rejects.toThrow('UNIQUE');
});

test('what another tab holds is left alone, and opened once that is closed', async () => {
  const { timeout } = AbortSignal;
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout.call(AbortSignal, 1));
  const { open } = await openPage();
  isFree = false;
  await expect((await open('ovra.db')).all('soup', [])).rejects.toThrow('Another tab');
  expect(PretendWorker.made[0]?.terminate).toHaveBeenCalled();

  isFree = true;
  const soup = (await open('ovra.db')).all('soup', []);
  PretendWorker.made[1]?.answer({ id: 1, result: [] });
  expect(await soup).toEqual([]);
});

test('a lock that comes too late does not take away a database that already answers', async () => {
  const { timeout } = AbortSignal;
  const signal = timeout.call(AbortSignal, 20);
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(signal);
  isFree = false;
  const database = await (await openPage()).open('ovra.db');
  const soup = database.all('soup', []);
  const [worker] = PretendWorker.made;
  worker?.answer({ id: 1, result: [{ id: 'soup' }] });
  expect(await soup).toEqual([{ id: 'soup' }]);

  await vi.waitUntil(() => signal.aborted);
  const salad = database.all('salad', []);
  worker?.answer({ id: 2, result: [] });
  expect(await salad).toEqual([]);
  expect(worker?.terminate).not.toHaveBeenCalled();
});
