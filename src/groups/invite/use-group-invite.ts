import { useState } from 'react';
import type { InviteRecord } from '@/api/group-schemas';
import { system } from '@/platform/system';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { useIsMounted } from '@/shell/use-is-mounted';
import { createGroupInvite } from '../group-calls';
import { inviteShareMessage } from '../group-display';

/** Makes an invite for a group and hands it to whatever the person sends messages with. */
export function useGroupInvite(groupId: string) {
  const { session, strings } = useApp();
  const { inviteShareSubject, shareFailed } = strings.groups;
  const isShown = useIsMounted();
  const [invite, setInvite] = useState<InviteRecord | null>(null);
  const sending = useAction(async ({ code }: InviteRecord) =>
    system.share({ title: inviteShareSubject, message: inviteShareMessage(code) }),
  );
  const making = useAction(async () => {
    sending.forget();
    const made = await createGroupInvite(groupId, { expectedOwnerId: session.ownerId });
    if (!made.ok) return made.message;
    setInvite(made.value);
    if (isShown()) void sending.run(made.value);
    return null;
  });
  return {
    invite,
    make: making.run,
    isMaking: making.running !== null,
    send: sending.run,
    message: making.result ?? (sending.failure ? shareFailed : null),
  };
}
