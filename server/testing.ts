import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, vi } from 'vitest';
import { cacheAccount } from '@/api/account-cache';
import type { AuthSession } from '@/api/account-schemas';
import { finishGoogleNative, startGoogleNative } from '@/api/sign-in';
import type { DeviceDescriptor } from '@/api/sign-in-schemas';
import { saveToken } from '@/api/token-store';
import { listen } from './listen';

/** A Wednesday: the league shows the current week. */
export const now = new Date('2026-03-04T18:00:00Z');
export const today = '2026-03-04';

export const device: DeviceDescriptor = {
  platform: 'web',
  name: 'בדיקה',
  osVersion: null,
  appVersion: '1.0.0',
};

let cookie = '';

/** Keeps cookies between requests as a browser does. */
function keepCookies() {
  const send = globalThis.fetch;
  vi.stubGlobal('fetch', async (address: string, init?: RequestInit) => {
    const headers = new Headers(init?.headers);
    if (cookie) headers.set('Cookie', cookie);
    const answer = await send(address, { ...init, headers });
    cookie = answer.headers.getSetCookie()[0]?.split(';')[0] ?? cookie;
    return answer;
  });
}

/** Runs the real server during a test file, and directs the application's API calls to it. */
export function runServer() {
  const folder = mkdtempSync(join(tmpdir(), 'ovra-'));
  let stop = async () => {};

  async function start() {
    const dataFile = join(folder, 'server.db');
    const server = await listen({ port: 0, dataFile, pageFolder: null, now: () => now });
    vi.stubGlobal('location', { origin: server.address });
    stop = server.close;
  }

  beforeAll(async () => {
    keepCookies();
    await start();
  });
  afterAll(async () => {
    await stop();
    rmSync(folder, { recursive: true });
  });

  return {
    async restart() {
      await stop();
      await start();
    },
  };
}

/** Calls the server's test API, which the application never uses. */
export async function callTestApi(path: string, body?: unknown) {
  const answer = await fetch(`${location.origin}/api/app/v1/test${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  return answer.status === 204 ? null : answer.json();
}

/** Submits the local sign-in page that replaces the provider's. */
export async function submitSignInPage(
  provider: string,
  authorizationUrl: string,
  person: Record<string, string>,
) {
  const state = new URL(authorizationUrl).searchParams.get('state') ?? '';
  const page = `${location.origin}/sign-in/${provider}?${new URLSearchParams({ state })}`;
  const offered = await (await fetch(page)).text();
  const body = new URLSearchParams({ state, ...person });
  const returned = await (await fetch(page, { method: 'POST', body })).text();
  return { offered, returned };
}

/** Makes the following API calls with this session. */
export async function switchTo(session: AuthSession) {
  const { token, user } = session;
  if (!user) throw new Error('The session has no account');
  await saveToken(token);
  await cacheAccount(token, user);
  return { session, id: user.id, own: { expectedOwnerId: user.id } };
}

/** Signs in by e-mail address. Creates the account if it does not exist. */
export async function signInAs(email: string) {
  const { authorizationUrl, proof } = await startGoogleNative();
  await submitSignInPage('google', authorizationUrl, { name: email, email });
  return switchTo(await finishGoogleNative(proof, device));
}

/** The error of each call, or null for one that succeeded. */
export function failuresOf(calls: Promise<unknown>[]) {
  return Promise.all(
    calls.map((call) =>
      call.then(
        () => null,
        (error: unknown) => error,
      ),
    ),
  );
}
