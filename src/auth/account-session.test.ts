import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
// Loading it takes longer the first time than a test may.
import './account-session';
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

/** Each test says how the server answers, by the end of the path. */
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

/** Starts the application anew: only what was stored is still known. */
async function start() {
  vi.resetModules();
  const { beforeStart, createAccountSession } = await import('./account-session');
  let state = beforeStart;
  const step = { stop: vi.fn(nothing), handOver: vi.fn(nothing) };
  const session = createAccountSession([step], (change) => {
    state = { ...state, ...change };
  });
  stops.push(session.start());
  return { ...session, step, now: () => state };
}

const signInAs = (id: string) => ({
  token: `token-of-${id}`,
  expiresAt: null,
  user: {
    id,
    displayName: null,
    name: null,
    email: null,
    avatarUrl: null,
    timezone: null,
    locale: null,
    status: null,
    createdAt: null,
  },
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
    when: 'the server is in trouble',
    me: failing(500),
    becomes: { status: 'signedIn', user: null, offline: false, error: { kind: 'server' } },
  },
  {
    when: 'there is no network and nobody is remembered',
    me: offline,
    becomes: { status: 'signedIn', user: null, offline: true, error: { kind: 'offline' } },
  },
  {
    when: 'the server names nobody and nobody is remembered',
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

describe('whose record is open after signing in as Dana', () => {
  const dana = { status: 'signedIn', user: { id: 'dana' } };

  test.each([
    { answer: 'nobody', me: answering({ user: null }), becomes: dana },
    { answer: 'nothing', me: answering(null), becomes: dana },
    { answer: 'a page of some network', me: () => new Response('<html>'), becomes: dana },
    { answer: 'a failure', me: failing(500), becomes: dana },
    { answer: 'that it is forbidden', me: failing(403), becomes: dana },
    { answer: 'not at all', me: offline, becomes: { ...dana, offline: true } },
    {
      answer: 'another account',
      me: answering(account('noa')),
      becomes: { status: 'signedIn', user: { id: 'noa' } },
    },
    {
      answer: 'that the token is refused',
      me: failing(401),
      becomes: { status: 'signedOut', user: null },
    },
  ])('when the server answers $answer: $becomes.user', async ({ me, becomes }) => {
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

test('an unknown account is known as soon as the server names it', async () => {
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

test('a slow server does not keep a remembered account waiting', async () => {
  await (await start()).signIn(signInAs('dana'));
  server['/me'] = () => new Promise(() => undefined);
  const session = await start();
  await vi.waitFor(() => expect(session.now().user?.id).toBe('dana'));
});

test('whoever starts without a network is known as soon as there is one', async () => {
  stored.set(TOKEN_KEY, 'token-1');
  server['/me'] = offline;
  const session = await start();
  await vi.waitFor(() => expect(session.now().offline).toBe(true));
  server['/me'] = answering(account('dana'));
  const { noteReached } = await import('@/api/connection');
  noteReached(true);
  await vi.waitFor(() =>
    expect(session.now()).toMatchObject({ offline: false, ...account('dana') }),
  );
});

test('an account is remembered only for the token it came with', async () => {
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
])('signing out leaves nothing behind when the server answers $when', async (logout) => {
  const session = await start();
  await session.signIn(signInAs('dana'));
  const told = vi.fn(logout.server);
  server['/auth/logout'] = told;

  await session.signOut();

  expect(session.now()).toMatchObject({ status: 'signedOut', user: null, accountConfirmed: false });
  expect(told).toHaveBeenCalledExactlyOnceWith('token-of-dana');
  await vi.waitFor(() => expect(stored.size).toBe(0));
  await vi.waitFor(() => expect(session.step.handOver).toHaveBeenLastCalledWith(null));
});

test('whoever the server signs out at night is woken all the same', async () => {
  const session = await start();
  await session.signIn(signInAs('dana'));
  server['/me'] = failing(401);
  await session.refresh();
  expect(session.now().status).toBe('signedOut');
  await session.refresh();

  const restarted = await start();
  await vi.waitFor(() => expect(restarted.now().status).toBe('signedOut'));
  for (const { step } of [session, restarted]) {
    expect(step.handOver).not.toHaveBeenCalledWith(null);
  }
});

test('an answer for one account does not decide about the next', async () => {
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

test('a late refusal of the sign-out does not end the sign-in after it', async () => {
  const late = Promise.withResolvers<Response>();
  const session = await start();
  await session.signIn(signInAs('dana'));
  server['/auth/logout'] = () => late.promise;
  await session.signOut();
  server['/me'] = answering(account('noa'));
  await session.signIn(signInAs('noa'));
  late.resolve(failing(401)());
  await new Promise((resolve) => setTimeout(resolve, 10));

  expect(session.now()).toMatchObject({ status: 'signedIn', user: { id: 'noa' } });
});

test('questions asked at the same time share one answer', async () => {
  const session = await start();
  await session.signIn(signInAs('dana'));
  const me = vi.fn(answering(account('dana')));
  server['/me'] = me;
  await Promise.all([session.refresh(), session.refresh()]);
  expect(me).toHaveBeenCalledOnce();
});
