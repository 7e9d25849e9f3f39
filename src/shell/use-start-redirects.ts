import { usePathname, useRouter } from 'expo-router';
import { useEffect } from 'react';
import { useSession } from '@/auth/use-session';
import { groupInviteRoute } from '@/groups/invite-links';
import { pendingGroupInvite } from '@/groups/pending-invite';
import { useApp } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';

/**
 * The invite itself; the permissions, to which the set-up sends whoever was invited; and the night,
 * where the button is that ends the ringing.
 */
const LEFT_ALONE = ['/group/join', '/settings/permissions', '/sleep'];

/** Leads a new person to the set-up, and an invited one to the group that waits. */
export function useStartRedirects() {
  const { status, user } = useSession();
  const { ready, needsOnboarding } = useApp();
  const router = useRouter();
  const path = usePathname();
  const isSignedIn = status === 'signedIn';
  const isOnboarding = path.startsWith('/onboarding');
  const accountId = user?.id;
  const startTask = useLatestTask();

  // biome-ignore lint/correctness/useExhaustiveDependencies: a remembered invite leads back to itself from every screen, for every account
  useEffect(() => {
    const signal = startTask();
    const waits = !isSignedIn || !ready || needsOnboarding || isOnboarding;
    if (waits || LEFT_ALONE.includes(path)) return;
    pendingGroupInvite().then(
      (code) => {
        if (code && !signal.aborted) router.replace(groupInviteRoute(code));
      },
      () => undefined,
    );
  }, [isSignedIn, accountId, ready, needsOnboarding, path]);

  const mustOnboard = isSignedIn && ready && needsOnboarding;
  useEffect(() => {
    if (mustOnboard && !isOnboarding) router.replace('/onboarding');
  }, [mustOnboard, isOnboarding, router]);
}
