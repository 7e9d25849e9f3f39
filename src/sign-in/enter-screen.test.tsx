// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { EnterScreen } from './enter-screen';

const { auth } = he;
const send = vi.fn<typeof fetch>();
beforeEach(() => vi.stubGlobal('fetch', send));
afterEach(() => vi.unstubAllGlobals());

function open(code?: string) {
  const signIn = vi.fn(async () => undefined);
  render(
    <TestApp session={{ status: 'signedOut', signIn }}>
      <EnterScreen code={code} />
    </TestApp>,
  );
  return signIn;
}

test('leads from a link without a code to the login screen', async () => {
  open();
  screen.getByText(auth.linkMissingTitle);
  await userEvent.click(screen.getByRole('button', { name: auth.linkBackToLogin }));
  expect(router.replace).toHaveBeenCalledWith('/login');
  expect(send).not.toHaveBeenCalled();
});

test('signs in with a link once, and keeps the error of a used link after a return', async () => {
  send.mockResolvedValueOnce(Response.json({ token: 'token-1' }));
  const signIn = open('code-1');
  await vi.waitFor(() => expect(signIn).toHaveBeenCalledOnce());

  send.mockResolvedValueOnce(Response.json({}, { status: 404 }));
  open('code-1');
  await screen.findByText(auth.linkFailedTitle);
  act(() => window.pretendPhone?.application.leave());
  vi.useFakeTimers({ now: Date.now() + 120_000, toFake: ['Date'] });
  act(() => window.pretendPhone?.application.open());
  screen.getByText(auth.linkFailedTitle);
});
