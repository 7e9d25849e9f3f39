/*
 * Exercises `request` against a mocked `fetch`: how answers are read, which kind of `ApiError` a
 * failure becomes, when a call times out or is cancelled, and when a write or the token may be
 * sent. `answers` and `neverAnswers` decide what the server does, and `failureOf` turns an
 * expected rejection into a value to inspect. The token and the connection state belong to modules
 * and outlast a test, so they are reset before each one.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { z } from 'zod';
import { callAs } from '@/testing/account';
import { NO_NUMBERS } from '@/testing/no-numbers';
import { ApiError } from './api-error';
import { onReconnect, reportReachable } from './connection';
import { postLabExtraction } from './labs';
import { onUnauthorized, removeUnauthorizedListeners, request } from './request';
import { updateGroupSharing } from './sharing';
import { NOTHING_SHARED } from './sharing-schemas';
import { clearToken, readToken, saveToken } from './token-store';

// Vitest hoists this above the imports, so the modules loaded there get this storage. It keeps
// nothing: `get` gives null even after `set`.
vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

const fetched = vi.fn<typeof fetch>();
// `mockReset` also forgets earlier calls, on which `sentHeaders` and the call counts depend.
beforeEach(async () => {
  vi.stubGlobal('fetch', fetched);
  fetched.mockReset();
  reportReachable(true);
  await clearToken();
});
afterEach(() => vi.unstubAllGlobals());

/**
 * Builds a new `Response` for each call, because a body can be read only once.
 */
function answers(status: number, body: string | ReadableStream | null = null) {
  fetched.mockImplementation(async () => new Response(body, { status }));
}

/** Leaves each request pending until it is aborted. */
function neverAnswers() {
  fetched.mockImplementation(
    (_address, init) =>
      new Promise((_resolve, reject) => {
        // Nothing else settles the promise, so a test that uses this ends only if `request` aborts
        // its signal.
        init?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );
}

/**
 * A call that succeeds fails the test too: its result is not an `ApiError`, so this throws.
 */
async function failureOf(call: Promise<unknown>): Promise<ApiError> {
  const failure = await call.catch((error: unknown) => error);
  if (!(failure instanceof ApiError)) throw new Error(`Not an ApiError: ${failure}`);
  return failure;
}

/**
 * Accepts any content, so that only the status and the way the body is read decide the outcome.
 */
const schema = z.unknown();
const choice = { visibility: NOTHING_SHARED, summary: NO_NUMBERS };
const report = { documentRef: 'data:application/pdf;base64,AAAA', locale: 'he' };
/**
 * Looks at the first call since the mock was last reset or cleared, not at the latest one.
 */
const sentHeaders = () => new Headers(fetched.mock.calls[0]?.[1]?.headers);

// A blank body counts as null, while one that cannot be parsed gives undefined. Null under `data`
// is the result itself and does not make `unwrap` return the wrapper.
test.each([
  { what: 'the value under data', body: '{"data":[1]}', result: [1] },
  { what: 'null under data', body: '{"data":null}', result: null },
  { what: 'a bare object', body: '{"a":1}', result: { a: 1 } },
  { what: 'a bare list', body: '[1]', result: [1] },
  { what: 'nothing', body: '  ', result: null },
  { what: 'no JSON', body: '<html>', result: undefined },
])('reads $what', async ({ body, result }) => {
  answers(200, body);
  expect(await request('/x', { schema })).toEqual(result);
});

test('calls `onReconnect` listeners once after a failed request', async () => {
  const isBack = vi.fn();
  const stop = onReconnect(isBack);
  answers(200);
  await request('/x', { schema });
  // Replaces a single answer; the requests after it get the 200 set above again.
  fetched.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await failureOf(request('/x', { schema }));
  expect(isBack).not.toHaveBeenCalled();
  // The first success after the failure calls the listener. The second must not, since the
  // connection is already known to be back.
  await request('/x', { schema });
  await request('/x', { schema });
  expect(isBack).toHaveBeenCalledOnce();
  stop();
});

test('keeps responses out of the HTTP cache', async () => {
  answers(200, '{}');
  await request('/me', { schema });
  expect(sentHeaders().get('Cache-Control')).toBe('no-store');
});

// 400 and 410 have no kind of their own in `kindOfStatus` and fall back to `client`; 503 falls
// back to `server`, as does any unlisted status from 500 up.
test.each([
  { status: 400, kind: 'client' },
  { status: 401, kind: 'unauthorized' },
  { status: 403, kind: 'forbidden' },
  { status: 404, kind: 'notFound' },
  { status: 409, kind: 'conflict' },
  { status: 410, kind: 'client' },
  { status: 429, kind: 'rateLimited' },
  { status: 503, kind: 'server' },
])('status $status is "$kind"', async ({ status, kind }) => {
  answers(status);
  expect(await failureOf(request('/x', { schema }))).toMatchObject({ kind, status, code: null });
});

test.each([
  { error: { code: 'full', requestId: 'r1', details: { a: 1 }, message: 'secret' } },
  { code: 'full', requestId: 'r1', details: { a: 1 }, message: 'secret' },
])(
  'reads code, details and request id from both forms of error, but not the message',
  async (body) => {
    answers(422, JSON.stringify(body));
    const error = await failureOf(request('/x', { schema }));
    expect(error).toMatchObject({ code: 'full', requestId: 'r1', details: { a: 1 } });
    expect(error.message).not.toContain('secret');
  },
);

test('refuses a response with a wrong schema or status', async () => {
  answers(200, '{}');
  expect(await failureOf(request('/x', { schema: z.null() }))).toMatchObject({
    kind: 'invalidResponse',
    status: 200,
  });
  // The expected status is compared before the schema is applied, and that error is created
  // without a status, hence null although the server answered 200.
  expect(await failureOf(request('/x', { schema, expectedStatus: 204 }))).toMatchObject({
    kind: 'invalidResponse',
    status: null,
  });
});

describe('timeouts and cancelling', () => {
  beforeEach(() => void vi.useFakeTimers());

  test('times out without a response', async () => {
    neverAnswers();
    // `failureOf` is attached before the clock moves, so the rejection is already handled when it
    // comes.
    const failure = failureOf(request('/x', { schema, timeoutMs: 100 }));
    await vi.advanceTimersByTimeAsync(100);
    expect((await failure).kind).toBe('timeout');
  });

  test('gives a body two minutes to arrive', async () => {
    // The status arrives at once, but the stream never closes, so only reading the body can time
    // out.
    answers(200, new ReadableStream());
    const failure = failureOf(request('/x', { schema, timeoutMs: 100 }));
    await vi.advanceTimersByTimeAsync(119_000);
    // A timer still running after 119 seconds shows that the limit of 100 ms ended with the
    // response and that the one for the body has not yet passed.
    expect(vi.getTimerCount()).toBe(1);
    await vi.advanceTimersByTimeAsync(1000);
    expect((await failure).kind).toBe('timeout');
  });

  test('can be cancelled before the response and while reading its body', async () => {
    for (const slow of [neverAnswers, () => answers(200, new ReadableStream())]) {
      slow();
      const control = new AbortController();
      const failure = failureOf(request('/x', { schema, signal: control.signal }));
      // Lets the call get past its own awaits, so that the abort meets it waiting for `fetch` or
      // for the body.
      await vi.advanceTimersByTimeAsync(10);
      control.abort();
      expect((await failure).kind).toBe('cancelled');
    }
  });

  test('does not count a cancelled request as a lost connection', async () => {
    const isBack = vi.fn();
    const stop = onReconnect(isBack);
    answers(200, new ReadableStream());
    const cancelling = new AbortController();
    const failure = failureOf(request('/x', { schema, signal: cancelling.signal }));
    await vi.advanceTimersByTimeAsync(10);
    cancelling.abort();
    expect((await failure).kind).toBe('cancelled');
    // Goes well beyond the two minutes for a body, so a timer left over from the cancelled call
    // would have fired by now.
    await vi.advanceTimersByTimeAsync(200_000);
    answers(200);
    await request('/x', { schema });
    // Had the cancelled call counted as a lost connection, the success just before would have
    // called the listener.
    expect(isBack).not.toHaveBeenCalled();
    stop();
  });

  test('reports a failed connection as offline', async () => {
    fetched.mockRejectedValue(new TypeError('failed'));
    expect((await failureOf(request('/x', { schema }))).kind).toBe('offline');
  });
});

test('sends a write only while the account it names is signed in', async () => {
  // @ts-expect-error A write must name an account.
  const withoutOwner: Parameters<typeof request>[1] = { schema, method: 'POST' };
  const forDana = { ...withoutOwner, expectedOwnerId: 'dana' };
  answers(200);
  await callAs('dana');
  await request('/x', forDana);
  expect(sentHeaders().get('X-OVRA-Owner')).toBe('dana');

  // Not awaited: the call is still reading Dana's token when another one is saved. The owner check
  // then finds that its token is no longer current.
  const pending = request('/x', forDana);
  await saveToken('of noa');
  expect((await failureOf(pending)).kind).toBe('cancelled');
  // The one call is the first write; the second was stopped before `fetch`.
  expect(fetched).toHaveBeenCalledOnce();
});

// Each case breaks one condition while Noa is signed in. They all end as `cancelled`, like a call
// that the user stops.
test.each([
  { when: 'already cancelled', options: { signal: AbortSignal.abort() } },
  { when: 'no longer current', options: { beforeDispatch: () => false } },
  { when: 'for another token', options: { expectedToken: 'other' } },
  { when: 'for another account', options: { expectedOwnerId: 'dana' } },
])('sends nothing when the call is $when', async ({ options }) => {
  await callAs('noa');
  expect((await failureOf(request('/x', { schema, ...options }))).kind).toBe('cancelled');
  expect(fetched).not.toHaveBeenCalled();
});

// `bind` fills in the leading arguments, so both functions can be called with the options alone.
test.each([
  { what: 'a choice of what a group sees', send: updateGroupSharing.bind(null, 'family', choice) },
  { what: 'a laboratory report', send: postLabExtraction.bind(null, report) },
])('sends $what only while its screen is current', async ({ send }) => {
  await callAs('dana');
  answers(503);
  // The first call is sent and fails with the 503; the second is cancelled because its screen is
  // no longer current. One `fetch` for two calls proves it.
  const sent = [true, false].map((now) => send({ expectedOwnerId: 'dana', isCurrent: () => now }));
  const failures = await Promise.all(sent.map(failureOf));
  expect(failures.map(({ kind }) => kind)).toEqual(['server', 'cancelled']);
  expect(fetched).toHaveBeenCalledOnce();
});

describe('the token', () => {
  const listener = vi.fn();
  beforeEach(() => {
    listener.mockReset();
    onUnauthorized(listener);
  });
  // The listeners are kept in a set shared by the module, so this also removes those that a test
  // adds itself.
  afterEach(removeUnauthorizedListeners);

  test('is not sent with `auth: false`', async () => {
    answers(200);
    await saveToken('mine');
    await request('/x', { schema, auth: false });
    expect(sentHeaders().has('Authorization')).toBe(false);
    // Forgets the first request but keeps the answer, so `sentHeaders` reads the second one.
    fetched.mockClear();
    await request('/x', { schema });
    expect(sentHeaders().get('Authorization')).toBe('Bearer mine');
  });

  test('is cleared by a 401, and all listeners run although one fails', async () => {
    // Registered between the other two, so `last` runs only if the error thrown here is caught.
    onUnauthorized(() => {
      throw new Error('broken');
    });
    const last = vi.fn();
    onUnauthorized(last);
    await saveToken('mine');
    answers(401);
    expect((await failureOf(request('/x', { schema }))).isUnauthorized).toBe(true);
    expect(await readToken()).toBe(null);
    expect(listener).toHaveBeenCalledOnce();
    expect(last).toHaveBeenCalledOnce();
  });

  test('is not cleared by a 401 for an older token or without a token', async () => {
    await saveToken('old');
    // The token changes while the request is under way, so the 401 concerns `old`, and `new` has
    // to survive it.
    fetched.mockImplementation(async () => {
      await saveToken('new');
      return new Response(null, { status: 401 });
    });
    await failureOf(request('/x', { schema }));
    await failureOf(request('/x', { schema, auth: false }));
    expect(await readToken()).toBe('new');
    expect(listener).not.toHaveBeenCalled();
  });
});
