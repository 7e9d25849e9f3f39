import type { AuthSession } from '@/api/account-schemas';
import {
  finishFacebookNative,
  finishGoogleNative,
  startFacebookNative,
  startGoogleNative,
} from '@/api/sign-in';
import type { SignInProvider } from '@/api/sign-in-schemas';
import { signInPage } from '@/platform/sign-in-page';
import { currentDevice } from './current-device';
import { facebookNativeReturnStatus, googleNativeReturnStatus } from './return-address';

const providers = {
  google: {
    start: startGoogleNative,
    finish: finishGoogleNative,
    returnAddress: 'ovra://auth/google',
    returnStatus: googleNativeReturnStatus,
  },
  facebook: {
    start: startFacebookNative,
    finish: finishFacebookNative,
    returnAddress: 'ovra://auth/facebook',
    returnStatus: facebookNativeReturnStatus,
  },
} satisfies Record<SignInProvider, object>;

/** Null when the person closed the page. */
export async function signInWithProvider(name: SignInProvider): Promise<AuthSession | null> {
  const provider = providers[name];
  const { authorizationUrl, proof } = await provider.start();
  const end = await signInPage.open(authorizationUrl, provider.returnAddress);
  if (end.kind === 'cancelled' || end.kind === 'dismissed') return null;
  if (end.kind !== 'success' || provider.returnStatus(end.address) !== 'complete') {
    throw new Error('The sign-in page did not complete');
  }
  return provider.finish(proof, currentDevice());
}
