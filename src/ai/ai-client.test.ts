import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { buildSettings } from '@/platform/build-settings';
import { estimatedSalad } from '@/testing/foods';
import { createAiProvider, isAiServerConfigured } from './ai-client';
import { setAiConsent } from './ai-consent';

const estimate = {
  title: 'סלט',
  items: [estimatedSalad],
  openQuestions: [],
  missingFields: [],
};

const send = vi.fn<typeof fetch>();
const owner = { ownerId: 'dana', isCurrent: () => true };
const salad = { ownerId: 'dana', query: ' סלט ', locale: 'he' };

const reply = (status: number, body: unknown) =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });

beforeEach(async () => {
  vi.stubGlobal('fetch', send);
  send.mockReset();
  send.mockImplementation(async () => reply(200, { data: estimate }));
  await setAiConsent(true);
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('sends the owner, the token and the consent header', async () => {
  const ai = createAiProvider('auto', async () => 'token-1', owner);
  expect(await ai.estimateFoodByName(salad)).toEqual(estimate);

  const [address, init] = send.mock.lastCall ?? [];
  expect(address).toBe(`${buildSettings.getApiBaseUrl()}/ai/food-estimate`);
  expect(init).toMatchObject({
    method: 'POST',
    body: '{"query":"סלט","locale":"he"}',
    headers: {
      authorization: 'Bearer token-1',
      'X-OVRA-Owner': 'dana',
      'x-ovra-ai-food-consent': 'gemini-food-name-v1',
    },
  });
});

test.each([
  {
    when: 'the note is too long, even without consent',
    consent: false,
    request: { userNotes: 'א'.repeat(501) },
    failure: { reasonKey: 'ai.error.notesTooLong' },
  },
  {
    when: 'the request is for another owner, even without consent',
    consent: false,
    request: { ownerId: 'noa' },
    failure: { name: 'AbortError' },
  },
  {
    when: 'there is neither consent nor a token',
    consent: false,
    token: async () => null,
    failure: { reasonKey: 'ai.error.consentRequired' },
  },
  {
    when: 'there is no token',
    token: async () => null,
    failure: { reasonKey: 'ai.error.signIn' },
  },
  {
    when: 'the consent is withdrawn while the token is read',
    token: async () => {
      await setAiConsent(false);
      return 'token-1';
    },
    failure: { reasonKey: 'ai.error.consentRequired' },
  },
])('sends nothing when $when', async ({ consent = true, token, request, failure }) => {
  await setAiConsent(consent);
  const ai = createAiProvider('auto', token ?? (async () => 'token-1'), owner);
  const meal = { ownerId: 'dana', imageRef: 'data:image/jpeg;base64,AA', locale: 'he', ...request };
  await expect(ai.estimateMeal(meal)).rejects.toMatchObject(failure);
  expect(send).not.toHaveBeenCalled();
});

test('aborts when the owner changes while the token is read', async () => {
  let current = true;
  const token = async () => {
    current = false;
    return null;
  };
  const ai = createAiProvider('auto', token, { ownerId: 'dana', isCurrent: () => current });
  await expect(ai.estimateFoodByName(salad)).rejects.toMatchObject({ name: 'AbortError' });
});

test('discards a reply for a former owner', async () => {
  let current = true;
  send.mockImplementation(async () => {
    current = false;
    return reply(200, estimate);
  });
  const ai = createAiProvider('auto', async () => 'token-1', {
    ownerId: 'dana',
    isCurrent: () => current,
  });
  await expect(ai.estimateFoodByName(salad)).rejects.toMatchObject({ name: 'AbortError' });
});

const naming = (reasonKey: string) => ({ error: { details: { reasonKey } } });

test.each([
  { status: 401, body: '', reasonKey: 'ai.error.signIn' },
  { status: 429, body: {}, reasonKey: 'ai.error.rateLimited' },
  { status: 503, body: '<html>', reasonKey: 'ai.error.server' },
  { status: 401, body: naming('ai.error.noFood'), reasonKey: 'ai.error.noFood' },
  { status: 500, body: naming('ai.error.ownerMismatch'), reasonKey: 'ai.error.signIn' },
  { status: 413, body: naming('ai.error.inputTooLarge'), reasonKey: 'productAccess.inputTooLarge' },
  { status: 400, body: naming('ai.error.invented'), reasonKey: 'ai.error.server' },
  { status: 200, body: '<html>', reasonKey: 'ai.error.server' },
  { status: 200, body: { data: null }, reasonKey: 'ai.error.schema' },
])('status $status with the body $body gives $reasonKey', async ({ status, body, reasonKey }) => {
  send.mockResolvedValue(reply(status, body));
  const ai = createAiProvider('auto', async () => 'token-1', owner);
  await expect(ai.estimateFoodByName(salad)).rejects.toMatchObject({ reasonKey });
});

test('reports a network error as offline', async () => {
  send.mockRejectedValue(new TypeError('Failed to fetch'));
  const ai = createAiProvider('auto', async () => 'token-1', owner);
  await expect(ai.estimateFoodByName(salad)).rejects.toMatchObject({
    reasonKey: 'ai.error.offline',
  });
});

test('times out while reading the body', async () => {
  vi.useFakeTimers();
  send.mockResolvedValue(new Response(new ReadableStream(), { status: 200 }));
  const ai = createAiProvider('auto', async () => 'token-1', owner);
  const failed = expect(ai.estimateFoodByName(salad)).rejects.toMatchObject({
    reasonKey: 'ai.error.timeout',
  });
  await vi.advanceTimersByTimeAsync(15_000);
  await failed;
});

test('uses the service that the build configures, if any', () => {
  const apiUrl = vi.spyOn(buildSettings, 'apiUrl');
  apiUrl.mockReturnValue('');
  expect(isAiServerConfigured()).toBe(false);
  expect(createAiProvider('auto').info().id).toBe('demo');
  apiUrl.mockReturnValue('https://ai.example/');
  expect(createAiProvider('auto').info().id).toBe('server');
  expect(createAiProvider('demo').info().id).toBe('demo');
});

test('the demo service returns a valid meal, and can be cancelled', async () => {
  vi.useFakeTimers();
  const ai = createAiProvider('demo');
  const meal = ai.estimateMeal({ ownerId: 'demo', imageRef: '', locale: 'he' });
  const control = new AbortController();
  const stopped = ai.estimateFoodByName(salad, control.signal);
  control.abort();
  await expect(stopped).rejects.toMatchObject({ name: 'AbortError' });
  await vi.advanceTimersByTimeAsync(900);
  expect((await meal).items).toHaveLength(3);
  expect(send).not.toHaveBeenCalled();
});
