import { useLocalSearchParams } from 'expo-router';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useScreenHeading } from '@/platform/screen-focus/use-screen-heading';
import { Banner, Button, Card, Screen, Stack, space, Txt } from '@/ui';
import { validInviteLinkCode } from '../invite-links';
import { useInvitation, useInvitationExits } from './use-invitation';

/** Opened by an invite link; works signed out as well, and then leads to the sign-in. */
export function JoinGroupLinkScreen() {
  const { groups } = he;
  const code = validInviteLinkCode(useLocalSearchParams().code);
  const heading = useScreenHeading();
  return (
    <Screen testID="group-invite-join" maxWidth={560}>
      <Stack gap={space.xl} style={{ paddingTop: space.xxl }}>
        <Txt ref={heading} variant="h1" weight="black">
          {groups.inviteLandingTitle}
        </Txt>
        <Card>
          <Stack gap={space.lg}>
            {code ? <Invitation key={code} code={code} /> : <NoInvitation />}
          </Stack>
        </Card>
      </Stack>
    </Screen>
  );
}

function Invitation({ code }: { code: string }) {
  const { auth, groups } = he;
  const invitation = useInvitation(code);
  const { isJoining, isMember, isSignedIn, signInFailed, error } = invitation;
  const message = signInFailed ? auth.errors.offline : error;
  return (
    <>
      <Txt>{groups.inviteLandingBody}</Txt>
      <Txt variant="caption" tone="muted">
        {ltr(code)}
      </Txt>
      {isMember ? <AlreadyMember /> : null}
      {!isMember && isSignedIn ? (
        <Button
          testID="group-invite-confirm"
          label={isJoining ? groups.joining : groups.joinAction}
          loading={isJoining}
          onPress={() => invitation.join()}
        />
      ) : null}
      {isSignedIn ? null : (
        <Button label={groups.inviteLogin} onPress={() => invitation.signIn()} />
      )}
      {message ? <Banner tone="danger" title={message} /> : null}
      <Button
        variant="secondary"
        label={groups.cancel}
        disabled={isJoining}
        onPress={() => invitation.decline()}
      />
    </>
  );
}

function AlreadyMember() {
  const { groups } = he;
  const { openFriends } = useInvitationExits();
  return (
    <>
      <Txt>{groups.inviteAlreadyMember}</Txt>
      <Button label={groups.inviteOpenFriends} onPress={() => openFriends()} />
    </>
  );
}

function NoInvitation() {
  const { groups } = he;
  const { leave } = useInvitationExits();
  return (
    <>
      <Txt>{groups.inviteInvalid}</Txt>
      <Button variant="secondary" label={groups.cancel} onPress={leave} />
    </>
  );
}
