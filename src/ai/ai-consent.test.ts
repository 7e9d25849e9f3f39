import { beforeEach, expect, test, vi } from 'vitest';

const { secrets } = vi.hoisted(() => ({
  secrets: { get: vi.fn(), set: vi.fn(), remove: vi.fn() },
}));
vi.mock('@/platform/secrets', () => ({ secrets }));

/** Imports the module again, as a restart of the application does. */
async function restart() {
  vi.resetModules();
  return import('./ai-consent');
}

beforeEach(() => {
  vi.resetAllMocks();
});

test('reads a stored consent, and otherwise has none', async () => {
  secrets.get.mockResolvedValueOnce('granted').mockResolvedValueOnce(null);
  secrets.get.mockRejectedValueOnce(new Error('locked'));
  expect(await (await restart()).readAiConsent()).toBe(true);
  expect(await (await restart()).readAiConsent()).toBe(false);
  expect(await (await restart()).readAiConsent()).toBe(false);
});

test('a read that is still running does not overwrite a newer choice', async () => {
  const { readAiConsent, setAiConsent } = await restart();
  secrets.get.mockResolvedValue('granted');
  const reading = readAiConsent();
  await setAiConsent(false);
  expect(await reading).toBe(false);
  expect(await readAiConsent()).toBe(false);
});

test('a withdrawal is effective even if storing it fails', async () => {
  const { readAiConsent, setAiConsent } = await restart();
  await setAiConsent(true);
  secrets.remove.mockRejectedValue(new Error('locked'));
  expect(await setAiConsent(false)).toBe(false);
  expect(await readAiConsent()).toBe(false);
});
