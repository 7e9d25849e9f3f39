import { useState } from 'react';
import type { InviteRecord } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useIsMounted } from '@/screen/use-is-mounted';
import { createGroupInvite } from '../group-calls';
import { inviteShareMessage } from '../group-display';

/** Creates an invite for a group, and opens the phone's share dialog with it. */
export function useGroupInvite(groupId: string) {
  const { session } = useApp();
  const { inviteShareSubject, shareFailed } = he.groups;
  const isMounted = useIsMounted();
  const [invite, setInvite] = useState<InviteRecord | null>(null);
  const sharing = useAction(async ({ code }: InviteRecord) =>
    system.share({ title: inviteShareSubject, message: inviteShareMessage(code) }),
  );
  const creating = useAction(async () => {
    sharing.forget();
    const created = await createGroupInvite(groupId, { expectedOwnerId: session.ownerId });
    if (!created.ok) return created.message;
    setInvite(created.value);
    if (isMounted()) void sharing.run(created.value);
    return null;
  });
  return {
    invite,
    create: creating.run,
    isCreating: creating.running !== null,
    share(created: InviteRecord) {
      creating.forget();
      void sharing.run(created);
    },
    message: creating.result ?? (sharing.failure ? shareFailed : null),
  };
}
