import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useIsMounted } from '@/screen/use-is-mounted';
import { joinGroupWithCode } from '../group-calls';
import { clearGroupInvite, rememberGroupInvite } from '../pending-invite';

/** A storage that fails keeps nobody out of a group. */
const unlessItFails = (work: Promise<void>) => work.catch(() => undefined);

/** What can be done with an invite; it waits for whoever has to sign in first. */
export function useInvitation(code: string) {
  const { refreshGroups, session } = useApp();
  const { ownerId, isDemo } = session;
  const router = useRouter();
  const isShown = useIsMounted();

  useEffect(() => {
    void unlessItFails(rememberGroupInvite(code));
  }, [code]);

  const signingIn = useAction(async () => {
    await rememberGroupInvite(code);
    if (isShown()) router.push('/(auth)/login');
  });
  const joining = useAction(async () => {
    const joined = await joinGroupWithCode(code, { expectedOwnerId: ownerId });
    if (!joined.ok && joined.failure !== 'alreadyMember') return joined;
    await unlessItFails(clearGroupInvite(code));
    if (joined.ok && isShown()) {
      refreshGroups();
      router.replace('/(tabs)/friends');
    }
    return joined;
  });
  const declining = useAction(async () => {
    await unlessItFails(clearGroupInvite(code));
    if (isShown()) router.replace(isDemo ? '/(auth)/login' : '/(tabs)/friends');
  });

  const refused = joining.result?.ok === false ? joining.result : null;
  const isMember = refused?.failure === 'alreadyMember';
  return {
    isSignedIn: !isDemo,
    signIn: signingIn.run,
    hasNoPlace: signingIn.failure !== null,
    join: joining.run,
    isJoining: joining.running !== null,
    isMember,
    refusal: isMember ? null : (refused?.message ?? null),
    decline: declining.run,
  };
}
