import { beforeEach, expect, test, vi } from 'vitest';

const { stored, secrets } = vi.hoisted(() => {
  const stored = new Map<string, string>();
  return {
    stored,
    secrets: {
      get: vi.fn(async (key: string) => stored.get(key) ?? null),
      set: vi.fn(async (key: string, value: string) => void stored.set(key, value)),
      remove: vi.fn(async (key: string) => void stored.delete(key)),
    },
  };
});
vi.mock('@/platform/secrets', () => ({ secrets }));

const key = 'ovra.auth.token.v1';

const store = await import('./token-store');

/** As after a start of the application. */
function freshStore() {
  store.forgetReadToken();
  return store;
}

beforeEach(() => stored.clear());

test('a token outlives the process; an empty one is none', async () => {
  await freshStore().saveToken('a');
  expect(await freshStore().readToken()).toBe('a');
  expect(await store.hasToken()).toBe(true);
  stored.set(key, '');
  expect(await freshStore().readToken()).toBe(null);
  expect(await store.hasToken()).toBe(false);
});

test('when storage refuses, the token lives as long as the process', async () => {
  secrets.set.mockRejectedValueOnce(new Error('locked'));
  freshStore();
  expect(await store.saveToken('a')).toBe(false);
  expect(await store.readToken()).toBe('a');
  expect(stored.has(key)).toBe(false);
});

test('storage that cannot be read holds no token', async () => {
  secrets.get.mockRejectedValueOnce(new Error('locked'));
  expect(await freshStore().readToken()).toBe(null);
});

test('a slow first reading does not bring back what has changed since', async () => {
  stored.set(key, 'old');
  freshStore();
  const reading = store.readToken();
  const clearing = store.clearToken();
  expect(await reading).toBe(null);
  await clearing;
  expect(await store.readToken()).toBe(null);
});

test('writes reach the storage in the order of the calls', async () => {
  freshStore();
  await store.saveToken('a');
  secrets.remove.mockImplementationOnce(async () => {
    await new Promise((resolve) => setTimeout(resolve, 20));
    stored.delete(key);
  });
  const clearing = store.clearToken();
  await store.saveToken('b');
  await clearing;
  expect(stored.get(key)).toBe('b');
});

test('clears only the token it is given, and tells before the deletion has ended', async () => {
  freshStore();
  stored.set(key, 'a');
  const told = vi.fn(() => expect(stored.has(key)).toBe(true));
  expect(await store.clearTokenIfMatches('a', told)).toBe(false);
  await store.readToken();
  expect(await store.clearTokenIfMatches('b', told)).toBe(false);
  expect(told).not.toHaveBeenCalled();
  expect(await store.clearTokenIfMatches('a', told)).toBe(true);
  expect(told).toHaveBeenCalledOnce();
  expect(stored.has(key)).toBe(false);
});
