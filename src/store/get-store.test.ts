import { beforeEach, expect, test, vi } from 'vitest';
import { openTestDatabase } from '@/testing/database';

const { open, isReplaceable } = vi.hoisted(() => ({ open: vi.fn(), isReplaceable: vi.fn() }));
vi.mock('@/platform/database', () => ({ database: { open }, isReplaceable }));

/** The module holds a singleton, so every test imports it anew. */
async function newProcess() {
  vi.resetModules();
  return (await import('./get-store')).getStore;
}

beforeEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  open.mockReset().mockImplementation(async () => openTestDatabase());
  isReplaceable.mockResolvedValue(true);
});

test('concurrent calls share one store', async () => {
  const getStore = await newProcess();
  const [first, second] = await Promise.all([getStore(), getStore()]);
  expect(first).toBe(second);
  expect(first).toMatchObject({ backend: 'sqlite', keepsRecords: true });
  expect(open).toHaveBeenCalledTimes(1);
});

test('fails where there may be a record that cannot be opened, and can be called again', async () => {
  isReplaceable.mockResolvedValue(false);
  const getStore = await newProcess();
  open.mockRejectedValueOnce(new Error('no program'));
  await expect(getStore()).rejects.toThrow('no program');
  expect((await getStore()).backend).toBe('sqlite');
});

test.each([
  { where: 'a phone', localStorage: undefined, keepsRecords: false },
  {
    where: 'a browser without private files',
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
