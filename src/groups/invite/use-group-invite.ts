import { useState } from 'react';
import type { InviteRecord } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useIsMounted } from '@/screen/use-is-mounted';
import { createGroupInvite } from '../group-calls';
import { inviteShareMessage } from '../group-display';

/** Makes an invite for a group and hands it to whatever the person sends messages with. */
export function useGroupInvite(groupId: string) {
  const { session } = useApp();
  const { inviteShareSubject, shareFailed } = he.groups;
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
