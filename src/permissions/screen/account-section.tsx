import { View } from 'react-native';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { Badge, Button, Card, Row, SectionHeader, Stack, Txt } from '@/ui';
import type { Permissions } from './use-permissions';

/** Shows whether the server has confirmed the account, and retries the connection. */
export function AccountSection({ permissions: { busy, run } }: { permissions: Permissions }) {
  const { permissionsHub } = he;
  const { offline, accountConfirmed, refresh } = useSession();
  const isConfirmed = !offline && accountConfirmed;
  return (
    <View>
      <SectionHeader title={permissionsHub.accountTitle} />
      <Card>
        <Stack>
          <Row wrap justify="space-between">
            <Txt weight="bold">{permissionsHub.accountTitle}</Txt>
            {isConfirmed ? (
              <Badge tone="success" label={permissionsHub.accountConnected} />
            ) : (
              <Badge tone="warning" label={permissionsHub.accountNeedsConnection} />
            )}
          </Row>
          <Txt variant="bodySm" tone="muted">
            {isConfirmed
              ? permissionsHub.accountConnectedBody
              : permissionsHub.accountUnavailableBody}
          </Txt>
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
    </View>
  );
}
