import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { Badge, Button, Card, Disclosure, Stack, Txt } from '@/ui';
import type { Permissions } from './use-permissions';

/** Whether the account reaches its server. */
export function AccountSection({ permissions: { busy, run } }: { permissions: Permissions }) {
  const { permissionsHub } = he;
  const { offline, accountConfirmed, refresh } = useSession();
  const isConfirmed = !offline && accountConfirmed;
  return (
    <Card>
      <Stack>
        <Disclosure
          title={permissionsHub.accountTitle}
          trailing={
            isConfirmed ? (
              <Badge tone="success" label={permissionsHub.accountConnected} />
            ) : (
              <Badge tone="warning" label={permissionsHub.accountNeedsConnection} />
            )
          }
        >
          <Txt variant="bodySm" tone="muted">
            {isConfirmed
              ? permissionsHub.accountConnectedBody
              : permissionsHub.accountUnavailableBody}
          </Txt>
        </Disclosure>
        {isConfirmed ? null : (
          <Button
            variant="secondary"
            label={permissionsHub.retryConnection}
            loading={busy === 'account'}
            onPress={() => run('account', refresh)}
          />
        )}
      </Stack>
    </Card>
  );
}
