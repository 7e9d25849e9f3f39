import { beforeEach, expect, test, vi } from 'vitest';

const { secrets } = vi.hoisted(() => ({
  secrets: { get: vi.fn(), set: vi.fn(), remove: vi.fn() },
}));
vi.mock('@/platform/secrets', () => ({ secrets }));

/** As after a start of the application. */
async function consent() {
  vi.resetModules();
  return import('./ai-consent');
}

beforeEach(() => {
  vi.resetAllMocks();
});

test('only a stored consent counts', async () => {
  secrets.get.mockResolvedValueOnce('granted').mockResolvedValueOnce(null);
  secrets.get.mockRejectedValueOnce(new Error('locked'));
  expect(await (await consent()).readAiConsent()).toBe(true);
  expect(await (await consent()).readAiConsent()).toBe(false);
  expect(await (await consent()).readAiConsent()).toBe(false);
});

test('a reading under way never overwrites a newer choice', async () => {
  const { readAiConsent, setAiConsent } = await consent();
  secrets.get.mockResolvedValue('granted');
  const reading = readAiConsent();
  await setAiConsent(false);
  expect(await reading).toBe(false);
  expect(await readAiConsent()).toBe(false);
});

test('a withdrawal holds even when storage refuses it, and says so', async () => {
  const { readAiConsent, setAiConsent } = await consent();
  await setAiConsent(true);
  secrets.remove.mockRejectedValue(new Error('locked'));
  expect(await setAiConsent(false)).toBe(false);
  expect(await readAiConsent()).toBe(false);
});

test.each([
  { when: 'the same person starts again', owners: ['dana'], holds: true },
  { when: 'the server confirms who is here', owners: ['dana', 'dana'], holds: true },
  { when: 'they have signed out', owners: [null], holds: false },
  { when: 'another person signs in', owners: ['dana', null, 'omer'], holds: false },
  { when: 'the token turns out to be of another person', owners: ['dana', 'omer'], holds: false },
])('a consent holds: $holds, when $when', async ({ owners, holds }) => {
  secrets.get.mockResolvedValue('granted');
  const { readAiConsent, handOverAiConsent } = await consent();
  for (const owner of owners) await handOverAiConsent(owner);
  expect(await readAiConsent()).toBe(holds);
  expect(secrets.remove.mock.calls.length === 0).toBe(holds);
});
