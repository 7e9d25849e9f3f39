import type { InviteRecord } from '@/api/group-schemas';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Button, Stack, space, Txt } from '@/ui';
import { groupInviteLink, validInviteLinkCode } from '../invite-links';
import { useGroupInvite } from './use-group-invite';

type GroupInviteProps = {
  groupId: string;
  isManager: boolean;
  /** Also shows the code by itself, which is easier to read out than a link. */
  withCode?: boolean;
};

/** Creates and shares an invite link; members who are not managers see whom to ask for one. */
export function GroupInvite({ groupId, isManager, withCode = false }: GroupInviteProps) {
  const { groups } = he;
  const { invite, create, isCreating, share, message } = useGroupInvite(groupId);
  if (!isManager) {
    return (
      <Txt variant="caption" tone="muted">
        {groups.inviteManagerOnly}
      </Txt>
    );
  }
  return (
    <Stack>
      <Button
        testID="group-header-invite"
        label={groups.inviteQuickAction}
        loading={isCreating}
        onPress={() => create()}
      />
      {invite ? (
        <>
          <InviteLink invite={invite} withCode={withCode} />
          <Button
            variant={withCode ? 'secondary' : 'ghost'}
            label={groups.inviteShare}
            onPress={() => share(invite)}
          />
        </>
      ) : null}
      {message ? (
        <Txt variant="caption" tone="danger" role="alert">
          {message}
        </Txt>
      ) : null}
    </Stack>
  );
}

function InviteLink({ invite, withCode }: { invite: InviteRecord; withCode: boolean }) {
  const { groups } = he;
  const { code, expiresAt } = invite;
  // A server may hand out codes of another length: those can only be typed.
  const hasLink = validInviteLinkCode(code) !== null;
  return (
    <Stack gap={space.xs}>
      {hasLink ? (
        <>
          <Txt variant="caption" tone="muted">
            {groups.inviteLink}
          </Txt>
          <Txt selectable testID="group-invite-link" style={{ writingDirection: 'ltr' }}>
            {groupInviteLink(code)}
          </Txt>
        </>
      ) : null}
      {withCode || !hasLink ? (
        <>
          <Txt variant="caption" tone="muted">
            {groups.inviteCode}
          </Txt>
          <Txt
            selectable
            variant="h2"
            weight="bold"
            tone="info"
            accessibilityRole="text"
            style={{ writingDirection: 'ltr', letterSpacing: 3 }}
          >
            {code}
          </Txt>
        </>
      ) : null}
      {expiresAt ? (
        <Txt variant="caption" tone="muted">
          {`${groups.inviteExpires} ${formatDate(expiresAt.slice(0, 10))}`}
        </Txt>
      ) : null}
    </Stack>
  );
}
