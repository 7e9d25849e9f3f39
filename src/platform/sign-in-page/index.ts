/*
 * Opens the address in expo-web-browser's auth session and translates the result. Only a success
 * carries an address, and unfamiliar result types become `other`.
 */
import type { SignInPage } from './types';

export const signInPage: SignInPage = {
  async open(address, returnAddress) {
    const { openAuthSessionAsync } = await import('expo-web-browser');
    const result = await openAuthSessionAsync(address, returnAddress);
    if (result.type === 'success') return { kind: 'success', address: result.url };
    if (result.type === 'cancel') return { kind: 'cancelled' };
    if (result.type === 'dismiss') return { kind: 'dismissed' };
    return { kind: 'other' };
  },
};
