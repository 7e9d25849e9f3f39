import { usePathname, useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import { groupInviteRoute } from '@/groups/invite-links';
import { pendingGroupInvite } from '@/groups/pending-invite';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';

const INVITE_PATH = '/group/join';

/**
 * Screens that a pending invite must not cover: the invite itself, the permissions that follow
 * onboarding, and both sleep screens, where a ringing alarm is stopped.
 */
const UNINTERRUPTED_PATHS = [INVITE_PATH, '/settings/permissions', '/sleep', '/sleep-tab'];

/**
 * Redirects to onboarding while there is no profile, then opens a pending group invite: over the tabs,
 * which may hold unsaved entries, and once any screen above them is left.
 */
export function useStartRedirects() {
  const { needsOnboarding, session } = useApp();
  const router = useRouter();
  const path = usePathname();
  const isOnboarding = path.startsWith('/onboarding');
  const startTask = useLatestTask();
  const previousPath = useRef(path);

  useEffect(() => {
    const signal = startTask();
    // An invite that was left without an answer opens again with the next screen, or "back" would never end.
    const isJustLeft = previousPath.current === INVITE_PATH;
    previousPath.current = path;
    const isTooEarly = session.isDemo || needsOnboarding || isOnboarding || isJustLeft;
    if (isTooEarly || UNINTERRUPTED_PATHS.includes(path)) return;
    pendingGroupInvite().then((code) => {
      if (code && !signal.aborted && !router.canDismiss()) router.push(groupInviteRoute(code));
    }, logFailure('reading the pending group invite'));
  }, [session.isDemo, needsOnboarding, isOnboarding, path, router, startTask]);

  useEffect(() => {
    if (needsOnboarding && !isOnboarding) router.replace('/onboarding');
  }, [needsOnboarding, isOnboarding, router]);
}
