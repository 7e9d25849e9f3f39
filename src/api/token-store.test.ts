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

/** The store as after a restart of the application. */
function restartedStore() {
  store.clearTokenCache();
  return store;
}

beforeEach(() => stored.clear());

test('keeps the token over a restart, and ignores an empty one', async () => {
  await restartedStore().saveToken('a');
  expect(await restartedStore().readToken()).toBe('a');
  expect(await store.hasToken()).toBe(true);
  stored.set(key, '');
  expect(await restartedStore().readToken()).toBe(null);
  expect(await store.hasToken()).toBe(false);
});

test('keeps the token in memory when secure storage fails', async () => {
  secrets.set.mockRejectedValueOnce(new Error('locked'));
  restartedStore();
  expect(await store.saveToken('a')).toBe(false);
  expect(await store.readToken()).toBe('a');
  expect(stored.has(key)).toBe(false);
});

test('has no token while secure storage cannot be read', async () => {
  stored.set(key, 'a');
  secrets.get.mockRejectedValueOnce(new Error('locked'));
  expect(await restartedStore().readToken()).toBe(null);
  expect(await store.readToken()).toBe('a');
});

test('ignores a slow first read after the token has changed', async () => {
  stored.set(key, 'old');
  restartedStore();
  const reading = store.readToken();
  const clearing = store.clearToken();
  expect(await reading).toBe(null);
  await clearing;
  expect(await store.readToken()).toBe(null);
});

test('writes to secure storage in the order of the calls', async () => {
  restartedStore();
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

test('clears only the given token, and calls back before it is deleted', async () => {
  restartedStore();
  stored.set(key, 'a');
  const onCleared = vi.fn(() => expect(stored.has(key)).toBe(true));
  expect(await store.clearTokenIfMatches('a', onCleared)).toBe(false);
  await store.readToken();
  expect(await store.clearTokenIfMatches('b', onCleared)).toBe(false);
  expect(onCleared).not.toHaveBeenCalled();
  expect(await store.clearTokenIfMatches('a', onCleared)).toBe(true);
  expect(onCleared).toHaveBeenCalledOnce();
  expect(stored.has(key)).toBe(false);
});
