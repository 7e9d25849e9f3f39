import { useEffect, useRef, useState } from 'react';
import { redeemLoginLink } from '@/api/sign-in';
import { useSession } from '@/auth/use-session';
import { currentDevice } from './current-device';

/** A link works once, so it is redeemed once, however often the screen is drawn. */
export function useLoginLink(code: string): 'working' | 'missing' | 'failed' {
  const { signIn } = useSession();
  const [state, setState] = useState<'working' | 'missing' | 'failed'>(
    code ? 'working' : 'missing',
  );
  const redeemed = useRef(false);

  useEffect(() => {
    if (!code || redeemed.current) return;
    redeemed.current = true;
    redeemLoginLink({ code, device: currentDevice() })
      .then(signIn)
      .catch(() => setState('failed'));
  }, [code, signIn]);

  return state;
}
