import { beforeEach, expect, test, vi } from 'vitest';
import { openTestDatabase } from '@/testing/database';

const open = vi.hoisted(() => vi.fn());
vi.mock('@/platform/database', () => ({ database: { open } }));

/** The module holds a singleton, so every test imports it anew. */
async function newProcess() {
  vi.resetModules();
  return (await import('./get-store')).getStore;
}

beforeEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  open.mockReset().mockImplementation(async () => openTestDatabase());
});

test('concurrent calls share one store', async () => {
  const getStore = await newProcess();
  const [first, second] = await Promise.all([getStore(), getStore()]);
  expect(first).toBe(second);
  expect(first).toMatchObject({ backend: 'sqlite', keepsRecords: true });
  expect(open).toHaveBeenCalledTimes(1);
});

test('fails while another tab holds the database, and can be called again', async () => {
  const getStore = await newProcess();
  const { DatabaseInUseError } = await import('@/platform/database/types');
  open.mockRejectedValueOnce(new DatabaseInUseError());
  await expect(getStore()).rejects.toThrow(DatabaseInUseError);
  expect((await getStore()).backend).toBe('sqlite');
});

test.each([
  { where: 'a phone', localStorage: undefined, keepsRecords: false },
  {
    where: 'a browser',
    localStorage: { getItem: () => null, setItem: () => {}, removeItem: () => {} },
    keepsRecords: true,
  },
])(
  'falls back to memory on $where when the database cannot be opened',
  async ({ localStorage, keepsRecords }) => {
    vi.stubGlobal('localStorage', localStorage);
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const getStore = await newProcess();
    open.mockRejectedValueOnce(new Error('broken file'));

    const store = await getStore();
    expect(store).toMatchObject({ backend: 'memory', keepsRecords });
    expect(warn).toHaveBeenCalledOnce();
    expect(await getStore()).toBe(store);
  },
);
