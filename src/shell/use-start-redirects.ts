import { usePathname, useRouter } from 'expo-router';
import { useEffect } from 'react';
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
  const { needsOnboarding, session } = useApp();
  const router = useRouter();
  const path = usePathname();
  const isOnboarding = path.startsWith('/onboarding');
  const startTask = useLatestTask();

  useEffect(() => {
    const signal = startTask();
    const isTooEarly = session.isDemo || needsOnboarding || isOnboarding;
    if (isTooEarly || UNINTERRUPTED_PATHS.includes(path)) return;
    pendingGroupInvite().then((code) => {
      if (code && !signal.aborted) router.replace(groupInviteRoute(code));
    }, logFailure('reading the pending group invite'));
  }, [session.isDemo, needsOnboarding, isOnboarding, path, router, startTask]);

  useEffect(() => {
    if (needsOnboarding && !isOnboarding) router.replace('/onboarding');
  }, [needsOnboarding, isOnboarding, router]);
}
