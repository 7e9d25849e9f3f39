import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { logFailure } from '@/platform/log-failure';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useIsMounted } from '@/screen/use-is-mounted';
import { useLatestTask } from '@/screen/use-latest-task';
import { joinGroupWithCode } from '../group-calls';
import { clearGroupInvite, rememberGroupInvite } from '../pending-invite';

/** A failure is not shown: the invite can still be accepted without it. */
const forgetInvite = (code: string) =>
  clearGroupInvite(code).catch(logFailure('forgetting the group invite'));

const FRIENDS = '/(tabs)/friends';

/** The ways out of the invite. The screen that its link has covered stays open with its unsaved entries. */
export function useInvitationExits() {
  const { isDemo } = useApp().session;
  const router = useRouter();
  return {
    /** Shows the group that was just joined. */
    openFriends(joined?: string) {
      const friends = { pathname: FRIENDS, params: { joined } } as const;
      if (!router.canGoBack()) return router.replace(friends);
      router.back();
      router.navigate(friends);
    },
    leave() {
      if (router.canGoBack()) router.back();
      else router.replace(isDemo ? '/(auth)/login' : FRIENDS);
    },
  };
}

/** Joining or declining an invite. The invite is stored, so that it survives signing in first. */
export function useInvitation(code: string) {
  const { session, refreshGroups } = useApp();
  const { ownerId, isDemo } = session;
  const router = useRouter();
  const { leave, openFriends } = useInvitationExits();
  const isMounted = useIsMounted();
  const startTask = useLatestTask();

  useEffect(() => {
    rememberGroupInvite(code).catch(logFailure('storing the group invite'));
  }, [code]);

  const signingIn = useAction(async () => {
    await rememberGroupInvite(code);
    if (isMounted()) router.push('/(auth)/login');
  });
  const joining = useAction(async () => {
    const signal = startTask();
    const joined = await joinGroupWithCode(code, { expectedOwnerId: ownerId, signal });
    refreshGroups();
    // The screen was closed. The invite is kept, so that it can still be accepted.
    if (signal.aborted) return null;
    if (!joined.ok && joined.failure !== 'alreadyMember') return joined;
    await forgetInvite(code);
    if (joined.ok && isMounted()) openFriends(joined.value.id);
    return joined;
  });
  const declining = useAction(async () => {
    await forgetInvite(code);
    if (isMounted()) leave();
  });

  const refusal = joining.result?.ok === false ? joining.result : null;
  const isMember = refusal?.failure === 'alreadyMember';
  return {
    isSignedIn: !isDemo,
    signIn: signingIn.run,
    signInFailed: signingIn.failure !== null,
    join: joining.run,
    isJoining: joining.running !== null,
    isMember,
    error: isMember ? null : (refusal?.message ?? null),
    decline: declining.run,
  };
}
