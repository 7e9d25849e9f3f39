import { useEffect, useState } from 'react';
import { redeemLoginLink } from '@/api/sign-in';
import { useSession } from '@/auth/use-session';
import { useAction } from '@/screen/use-action';
import { currentDevice } from './current-device';

/** Signs in with the code of a link as soon as the screen opens. */
export function useLoginLink(code: string): 'working' | 'missing' | 'failed' {
  const { signIn } = useSession();
  const [hasFailed, setFailed] = useState(false);
  const { run: redeem } = useAction(async () => {
    try {
      await signIn(await redeemLoginLink({ code, device: currentDevice() }));
    } catch {
      setFailed(true);
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a link works only once, so rendering must not redeem it again
  useEffect(() => {
    if (code) void redeem();
  }, [code]);

  if (!code) return 'missing';
  return hasFailed ? 'failed' : 'working';
}
