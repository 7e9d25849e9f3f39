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

/** Opens the provider's sign-in page. Null if it was closed without signing in. */
export async function signInWithProvider(name: SignInProvider): Promise<AuthSession | null> {
  const provider = providers[name];
  const { authorizationUrl, proof } = await provider.start();
  const result = await signInPage.open(authorizationUrl, provider.returnAddress);
  if (result.kind === 'cancelled' || result.kind === 'dismissed') return null;
  if (result.kind !== 'success' || provider.returnStatus(result.address) !== 'complete') {
    throw new Error('The sign-in page did not complete');
  }
  return provider.finish(proof, currentDevice());
}
