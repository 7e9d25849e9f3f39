// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SessionProvider } from '@/auth/session-provider';
import { useSession } from '@/auth/use-session';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { signInPage } from '@/platform/sign-in-page';
import { TestApp } from '@/testing/app';
import { LoginScreen } from './login-screen';
import { SignInActions } from './sign-in-actions';

const { auth, states } = he;
const dana = { token: 'token-1', user: { id: 'dana' } };
const start = {
  authorizationUrl: 'https://accounts.google.com/o/oauth2/v2/auth?state=1',
  proof: 'p'.repeat(43),
};

type Answer = () => Response | Promise<Response>;
const answering =
  (body: unknown, status = 200): Answer =>
  () =>
    Response.json(body, { status });

/** Responses of the server, by the end of the path. */
let server: Record<string, Answer> = {};
const send = vi.fn(async (address: string, _init: RequestInit) => {
  const path = Object.keys(server).find((end) => address.endsWith(end));
  return server[path ?? '']?.() ?? Response.json({}, { status: 404 });
});

beforeEach(() => {
  server = {
    '/auth/methods': answering({ methods: ['google'] }),
    '/auth/google/native/start': answering(start),
    '/auth/google/native/finish': answering(dana),
    '/me': answering(dana),
  };
  send.mockClear();
  vi.stubGlobal('fetch', send);
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const continueWithGoogle = () => screen.findByRole('button', { name: auth.continueWithGoogle });

const nothing = async () => undefined;

function Application() {
  const { status, user } = useSession();
  return status === 'signedIn' ? <p>{user?.id}</p> : <LoginScreen />;
}

test('signs in through the browser', async () => {
  vi.spyOn(signInPage, 'open').mockResolvedValue({
    kind: 'success',
    address: 'ovra://auth/google?status=complete',
  });
  render(
    <TestApp>
      <SessionProvider handover={[]}>
        <Application />
      </SessionProvider>
    </TestApp>,
  );
  await userEvent.click(await continueWithGoogle());
  await screen.findByText('dana');

  expect(signInPage.open).toHaveBeenCalledExactlyOnceWith(
    start.authorizationUrl,
    'ovra://auth/google',
  );
  const finish = send.mock.calls.find(([address]) => address.endsWith('/finish'));
  expect(JSON.parse(String(finish?.[1].body))).toMatchObject({
    proof: start.proof,
    device: { platform: 'android' },
  });
});

test.each([
  { result: { kind: 'cancelled' } as const, message: null },
  { result: { kind: 'dismissed' } as const, message: null },
  { result: { kind: 'other' } as const, message: auth.providerFailed.google },
  {
    result: { kind: 'success', address: 'ovra://auth/google?status=cancelled' } as const,
    message: auth.providerFailed.google,
  },
])(
  'shows the message $message after the result $result of the browser',
  async ({ result, message }) => {
    vi.spyOn(signInPage, 'open').mockResolvedValue(result);
    const signIn = vi.fn(nothing);
    render(
      <TestApp session={{ status: 'signedOut', signIn }}>
        <LoginScreen />
      </TestApp>,
    );
    await userEvent.click(await continueWithGoogle());
    await screen.findByRole('button', { name: auth.continueWithGoogle, busy: false });
    expect(signInPage.open).toHaveBeenCalledOnce();
    expect(screen.queryByRole('alert')?.textContent ?? null).toBe(message);
    expect(signIn).not.toHaveBeenCalled();
  },
);

test('never opens a page of another site than the provider', async () => {
  const open = vi.spyOn(signInPage, 'open');
  server['/auth/google/native/start'] = answering({
    ...start,
    authorizationUrl: 'https://accounts.google.com.evil.example/o/oauth2/v2/auth',
  });
  render(
    <TestApp session={{ status: 'signedOut' }}>
      <LoginScreen />
    </TestApp>,
  );
  await userEvent.click(await continueWithGoogle());
  await screen.findByText(auth.errors.invalidResponse);
  expect(open).not.toHaveBeenCalled();
});

test('can be retried without a network and without a sign-in method', async () => {
  server['/auth/methods'] = () => Promise.reject(new TypeError('Failed to fetch'));
  render(
    <TestApp session={{ status: 'signedOut' }}>
      <LoginScreen />
    </TestApp>,
  );
  await screen.findByText(states.offlineTitle);

  server['/auth/methods'] = answering({ methods: ['email', 'password'] });
  await userEvent.click(screen.getByRole('button', { name: auth.methodsRetry }));
  await screen.findByText(auth.noMethodsTitle);

  server['/auth/methods'] = answering({ methods: ['google'] });
  await userEvent.click(screen.getByRole('button', { name: auth.methodsRetry }));
  await continueWithGoogle();
});

const emailOnly = { google: false, facebook: false, email: true, password: false };

test('signs in with a code by e-mail, also after an expired one', async () => {
  server['/auth/email/request'] = answering({ resendAfterSeconds: 60 });
  server['/auth/email/verify'] = answering({ error: { code: 'code_expired' } }, 400);
  const signIn = vi.fn(nothing);
  render(
    <TestApp session={{ status: 'signedOut', signIn }}>
      <SignInActions methods={emailOnly} />
    </TestApp>,
  );
  await userEvent.type(screen.getByLabelText(auth.a11y.emailField), ' Dana@Example.com{Enter}');
  const code = await screen.findByLabelText<HTMLInputElement>(auth.a11y.codeField);
  screen.getByText(`${auth.codeStepBody} dana@example.com`);
  expect(screen.queryByRole('button', { name: auth.resendCode })).toBe(null);

  await userEvent.type(code, '123456{Enter}');
  await screen.findByText(auth.errors.codeExpired);
  expect(code.value).toBe('');

  await userEvent.click(screen.getByRole('button', { name: auth.resendCode }));
  await screen.findByText(auth.codeResent);
  server['/auth/email/verify'] = answering(dana);
  await userEvent.type(code, '654321{Enter}');
  await waitFor(() =>
    expect(signIn).toHaveBeenCalledWith(expect.objectContaining({ token: 'token-1' })),
  );
});

test('another code can be requested after the wait, which is counted down', async () => {
  vi.useFakeTimers();
  server['/auth/email/request'] = answering({ resendAfterSeconds: 2 });
  render(
    <TestApp session={{ status: 'signedOut' }}>
      <SignInActions methods={emailOnly} />
    </TestApp>,
  );
  const email = screen.getByLabelText(auth.a11y.emailField);
  fireEvent.change(email, { target: { value: 'dana@example.com' } });
  fireEvent.click(screen.getByRole('button', { name: auth.sendCode }));
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  await pass(0);
  screen.getByText(`${auth.resendIn} ${counted(2, 'seconds')}`);
  await pass(1000);
  screen.getByText(`${auth.resendIn} ${counted(1, 'seconds')}`);
  await pass(1000);
  screen.getByRole('button', { name: auth.resendCode });
});
