import { z } from 'zod';
import type { SignInProvider } from '@/api/sign-in-schemas';

const returnStatus = z.enum(['complete', 'cancelled', 'failed']);
type ReturnStatus = z.infer<typeof returnStatus>;

/** Accepts only the exact address, since any application can open addresses of this one. */
function statusOf(provider: SignInProvider, address: string): ReturnStatus | null {
  const url = URL.parse(address);
  if (url?.protocol !== 'ovra:' || url.host !== 'auth' || url.pathname !== `/${provider}`) {
    return null;
  }
  const [first, ...more] = url.searchParams;
  if (first?.[0] !== 'status' || more.length > 0) return null;
  return returnStatus.safeParse(first[1]).data ?? null;
}

/** Result of a sign-in in the browser, from the address that it returned to. */
export const googleNativeReturnStatus = (address: string) => statusOf('google', address);
export const facebookNativeReturnStatus = (address: string) => statusOf('facebook', address);
