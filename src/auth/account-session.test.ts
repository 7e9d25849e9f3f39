import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
// Loaded before the first test, which could time out on a busy machine.
import './account-session';
import { accountUser } from '@/api/account-schemas';
import { TOKEN_KEY } from '@/api/token-store';

const stored = vi.hoisted(() => new Map<string, string>());
vi.mock('@/platform/secrets', () => ({
  secrets: {
    get: async (key: string) => stored.get(key) ?? null,
    set: async (key: string, value: string) => void stored.set(key, value),
    remove: async (key: string) => void stored.delete(key),
  },
}));

vi.mock('@/platform/build-settings', () => ({
  buildSettings: { getApiBaseUrl: () => 'https://server.example' },
}));

const nothing = async () => undefined;

type Answer = (token: string) => Response | Promise<Response>;

const account = (id: string) => ({ user: { id } });
const offline: Answer = () => Promise.reject(new TypeError('Failed to fetch'));
const failing = (status: number) => () => new Response('{}', { status });
const answering = (body: unknown) => () => Response.json({ data: body });

/** Responses of the server, by the end of the path. */
let server: Record<string, Answer> = {};

beforeEach(() => {
  stored.clear();
  server = { '/me': answering(account('dana')), '/auth/logout': answering(null) };
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    const path = Object.keys(server).find((end) => address.endsWith(end));
    const token = new Headers(init.headers).get('Authorization')?.replace('Bearer ', '');
    return server[path ?? '']?.(token ?? '') ?? failing(404)();
  });
});

const stops: (() => void)[] = [];
afterEach(() => {
  for (const stop of stops.splice(0)) stop();
  vi.unstubAllGlobals();
});

/** Restarts the application: only secure storage is kept. */
async function start() {
  vi.resetModules();
  const { INITIAL_SESSION, createAccountSession } = await import('./account-session');
  let state = INITIAL_SESSION;
  const step = { stop: vi.fn(nothing), handOver: vi.fn(nothing), forget: vi.fn(nothing) };
  const session = createAccountSession([step], (change) => {
    state = { ...state, ...change };
  });
  stops.push(session.start());
  return { ...session, step, now: () => state };
}

const signInAs = (id: string) => ({
  token: `token-of-${id}`,
  expiresAt: null,
  user: accountUser.parse({ id }),
});

test.each([
  {
    when: 'no token is stored',
    token: null,
    me: answering(account('dana')),
    becomes: { status: 'signedOut', user: null, accountConfirmed: false },
  },
  {
    when: 'the server knows the token',
    me: answering(account('dana')),
    becomes: { status: 'signedIn', user: { id: 'dana' }, accountConfirmed: true, error: null },
  },
  {
    when: 'the server refuses the token',
    me: failing(401),
    becomes: { status: 'signedOut', user: null, error: null },
  },
  {
    when: 'the server fails',
    me: failing(500),
    becomes: { status: 'signedIn', user: null, offline: false, error: { kind: 'server' } },
  },
  {
    when: 'there is no network and no saved account',
    me: offline,
    becomes: { status: 'signedIn', user: null, offline: true, error: { kind: 'offline' } },
  },
  {
    when: 'the server returns no account and none is saved',
    me: answering({ user: null }),
    becomes: { status: 'signedIn', user: null, error: { kind: 'invalidResponse' } },
  },
])('starts as $becomes.status when $when', async ({ token = 'token-1', me, becomes }) => {
  if (token) stored.set(TOKEN_KEY, token);
  server['/me'] = me;
  const session = await start();
  await vi.waitFor(() => expect(session.now()).toMatchObject(becomes));
  expect(stored.has(TOKEN_KEY)).toBe(becomes.status === 'signedIn');
});

describe('the account after signing in as Dana', () => {
  const dana = { status: 'signedIn', user: { id: 'dana' } };

  test.each([
    { answer: 'no account', me: answering({ user: null }), becomes: dana },
    { answer: 'nothing', me: answering(null), becomes: dana },
    { answer: 'the login page of a network', me: () => new Response('<html>'), becomes: dana },
    { answer: '500', me: failing(500), becomes: dana },
    { answer: '403', me: failing(403), becomes: dana },
    { answer: 'not at all', me: offline, becomes: { ...dana, offline: true } },
    {
      answer: 'another account',
      me: answering(account('noa')),
      becomes: { status: 'signedIn', user: { id: 'noa' } },
    },
    {
      answer: '401',
      me: failing(401),
      becomes: { status: 'signedOut', user: null },
    },
  ])('is $becomes.user when the server answers $answer', async ({ me, becomes }) => {
    server['/me'] = me;
    const session = await start();
    await session.signIn(signInAs('dana'));
    expect(session.now()).toMatchObject(becomes);
    await session.refresh();
    expect(session.now()).toMatchObject(becomes);

    const restarted = await start();
    await vi.waitFor(() => expect(restarted.now()).toMatchObject(becomes));
    await restarted.refresh();
    expect(restarted.now()).toMatchObject(becomes);
  });
});

test('shows the account as soon as the server returns it', async () => {
  stored.set(TOKEN_KEY, 'token-1');
  server['/me'] = answering({});
  const session = await start();
  await vi.waitFor(() => expect(session.now().status).toBe('signedIn'));
  expect(session.now().user).toBe(null);

  server['/me'] = answering(account('dana'));
  await session.refresh();
  expect(session.now()).toMatchObject({
    user: { id: 'dana' },
    error: null,
    accountConfirmed: true,
  });
});

test('shows the saved account before the server has answered', async () => {
  await (await start()).signIn(signInAs('dana'));
  server['/me'] = () => new Promise(() => undefined);
  const session = await start();
  await vi.waitFor(() => expect(session.now().user?.id).toBe('dana'));
});

test('loads the account when the network comes back', async () => {
  stored.set(TOKEN_KEY, 'token-1');
  server['/me'] = offline;
  const session = await start();
  await vi.waitFor(() => expect(session.now().offline).toBe(true));
  server['/me'] = answering(account('dana'));
  const { reportReachable } = await import('@/api/connection');
  reportReachable(true);
  await vi.waitFor(() =>
    expect(session.now()).toMatchObject({ offline: false, ...account('dana') }),
  );
});

test('ignores a saved account of another token', async () => {
  await (await start()).signIn(signInAs('dana'));
  stored.set(TOKEN_KEY, 'token-of-noa');
  server['/me'] = offline;
  const session = await start();
  await vi.waitFor(() => expect(session.now().offline).toBe(true));
  expect(session.now().user).toBe(null);
});

test.each([
  { when: 'at once', server: answering(null) },
  { when: 'never', server: () => new Promise<never>(() => undefined) },
  { when: 'with a refusal', server: failing(401) },
  { when: 'without a network', server: offline },
])('signs out completely when the server answers $when', async (logout) => {
  const session = await start();
  await session.signIn(signInAs('dana'));
  const logoutCall = vi.fn(logout.server);
  server['/auth/logout'] = logoutCall;

  await session.signOut();

  expect(session.now()).toMatchObject({ status: 'signedOut', user: null, accountConfirmed: false });
  expect(logoutCall).toHaveBeenCalledExactlyOnceWith('token-of-dana');
  await vi.waitFor(() => expect(stored.size).toBe(0));
  await vi.waitFor(() => expect(session.step.handOver).toHaveBeenLastCalledWith(null));
});

test('ends alarms while the token is still stored, for a start in between', async () => {
  const session = await start();
  await session.signIn(signInAs('dana'));
  const isSignedIn = vi.fn();
  session.step.handOver.mockImplementation(async () => isSignedIn(stored.has(TOKEN_KEY)));
  await session.signOut();
  expect(isSignedIn).toHaveBeenNthCalledWith(1, true);
});

test('keeps alarms ended when the server confirms the account during the sign-out', async () => {
  const session = await start();
  await session.signIn(signInAs('dana'));
  const late = Promise.withResolvers<Response>();
  server['/me'] = () => late.promise;
  const refreshing = session.refresh();
  session.step.handOver.mockImplementationOnce(async () => {
    late.resolve(Response.json({ data: account('dana') }));
    await refreshing;
    return undefined;
  });
  await session.signOut();
  await vi.waitFor(() => expect(session.step.handOver).toHaveBeenLastCalledWith(null));
});

test('keeps alarms, but no consent, when the server ends the session', async () => {
  await (await start()).signIn(signInAs('dana'));
  const session = await start();
  await vi.waitFor(() => expect(session.now().accountConfirmed).toBe(true));
  expect(session.step.forget).not.toHaveBeenCalled();
  server['/me'] = failing(401);
  await session.refresh();
  expect(session.now().status).toBe('signedOut');
  await session.refresh();

  const restarted = await start();
  await vi.waitFor(() => expect(restarted.now().status).toBe('signedOut'));
  for (const { step } of [session, restarted]) {
    await vi.waitFor(() => expect(step.forget).toHaveBeenCalled());
    expect(step.handOver).not.toHaveBeenCalledWith(null);
  }
});

test('ignores a late response for the previous account', async () => {
  const late = Promise.withResolvers<Response>();
  const session = await start();
  await session.signIn(signInAs('dana'));
  server['/me'] = (token) =>
    token === 'token-of-dana' ? late.promise : Response.json(account('noa'));

  const refreshing = session.refresh();
  await session.signOut();
  await session.signIn(signInAs('noa'));
  late.resolve(Response.json(account('dana')));
  await refreshing;

  expect(session.now()).toMatchObject({ user: { id: 'noa' }, accountConfirmed: true });
  expect(session.step.handOver).toHaveBeenLastCalledWith('noa');
});

test('keeps the new session when the sign-out is refused late', async () => {
  const late = Promise.withResolvers<Response>();
  const session = await start();
  await session.signIn(signInAs('dana'));
  server['/auth/logout'] = () => late.promise;
  await session.signOut();
  server['/me'] = answering(account('noa'));
  await session.signIn(signInAs('noa'));
  const logged = vi.spyOn(console, 'warn');
  late.resolve(failing(401)());
  // The failed sign-out is logged once its response has been handled.
  await vi.waitFor(() => expect(logged).toHaveBeenCalledOnce());
  logged.mockRestore();

  expect(session.now()).toMatchObject({ status: 'signedIn', user: { id: 'noa' } });
});

test('shares one request between simultaneous refreshes', async () => {
  const session = await start();
  await session.signIn(signInAs('dana'));
  const me = vi.fn(answering(account('dana')));
  server['/me'] = me;
  await Promise.all([session.refresh(), session.refresh()]);
  expect(me).toHaveBeenCalledOnce();
});
