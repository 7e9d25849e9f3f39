import { z } from 'zod';
import type { SignInEnd, SignInPage } from './types';

/** The message that the consent page posts to its opener before it closes. */
const consentMessage = z.object({ type: z.literal('ovra-sign-in'), address: z.string() });

/**
 * A browser can't be redirected to "ovra://…". Instead, the local server has a consent page for each
 * provider, which identifies the sign-in by the `state` of the provider's address.
 */
function consentPage(address: string, returnAddress: string): string {
  const provider = new URL(returnAddress).pathname.split('/').at(-1);
  const state = new URL(address).searchParams.get('state') ?? '';
  return `/sign-in/${provider}?${new URLSearchParams({ state })}`;
}

export const signInPage: SignInPage = {
  open(address, returnAddress) {
    const page = window.open(
      consentPage(address, returnAddress),
      'ovra-sign-in',
      'popup,width=440,height=680',
    );
    if (!page) return Promise.resolve({ kind: 'other' });

    return new Promise((resolve) => {
      const end = (result: SignInEnd) => {
        window.removeEventListener('message', onMessage);
        clearInterval(watch);
        resolve(result);
      };
      const onMessage = (event: MessageEvent<unknown>) => {
        const message = consentMessage.safeParse(event.data);
        if (event.origin !== window.location.origin || event.source !== page) return;
        if (!message.success || !message.data.address.startsWith(returnAddress)) return;
        end({ kind: 'success', address: message.data.address });
      };
      window.addEventListener('message', onMessage);
      // There is no event for a closed popup, and its last message may arrive after it has closed.
      const watch = setInterval(() => {
        if (page.closed) setTimeout(() => end({ kind: 'cancelled' }), 100);
      }, 300);
    });
  },
};
