import { usePathname, useRouter } from 'expo-router';
import { useEffect } from 'react';
import { useSession } from '@/auth/use-session';
import { groupInviteRoute } from '@/groups/invite-links';
import { pendingGroupInvite } from '@/groups/pending-invite';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';

/**
 * Screens that a pending invite must not replace: the invite itself, the permissions that follow
 * onboarding, and the sleep screen, where a ringing alarm is stopped.
 */
const UNINTERRUPTED_PATHS = ['/group/join', '/settings/permissions', '/sleep'];

/** Redirects to onboarding while there is no profile, then to a pending group invite. */
export function useStartRedirects() {
  const { status, user } = useSession();
  const { ready, needsOnboarding } = useApp();
  const router = useRouter();
  const path = usePathname();
  const isSignedIn = status === 'signedIn';
  const isOnboarding = path.startsWith('/onboarding');
  const accountId = user?.id;
  const startTask = useLatestTask();

  // biome-ignore lint/correctness/useExhaustiveDependencies: checked again on every screen and for every account
  useEffect(() => {
    const signal = startTask();
    const isTooEarly = !isSignedIn || !ready || needsOnboarding || isOnboarding;
    if (isTooEarly || UNINTERRUPTED_PATHS.includes(path)) return;
    pendingGroupInvite().then((code) => {
      if (code && !signal.aborted) router.replace(groupInviteRoute(code));
    }, logFailure('reading the pending group invite'));
  }, [isSignedIn, accountId, ready, needsOnboarding, path]);

  const mustOnboard = isSignedIn && ready && needsOnboarding;
  useEffect(() => {
    if (mustOnboard && !isOnboarding) router.replace('/onboarding');
  }, [mustOnboard, isOnboarding, router]);
}
