import { usePathname, useRouter } from 'expo-router';
import { useEffect } from 'react';
import { useApp } from '@/screen/use-app';

/** Opens /sleep when an alarm rings, so that its stop button is visible. */
export function useRingingScreen() {
  const isRinging = useApp().tonight.ringing !== null;
  const router = useRouter();
  const isThere = usePathname().startsWith('/sleep');
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaving /sleep while the alarm rings is allowed
  useEffect(() => {
    if (isRinging && !isThere) router.push('/sleep');
  }, [isRinging]);
}
