import { useRouter } from 'expo-router';
import { useSession } from '@/auth/use-session';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Avatar, Badge, Button, Card, Row, Stack, space, Txt } from '@/ui';

export function IdentityCard() {
  const { profile, session } = useApp();
  const { refresh, uxRefresh } = he;
  const { user } = useSession();
  const router = useRouter();
  const name = profile?.displayName;
  return (
    <Card>
      <Stack gap={space.lg}>
        <Row gap={space.lg}>
          <Avatar size={72} name={name || refresh.profile} uri={profile?.avatarUri} />
          <Stack gap={2} style={{ flex: 1 }}>
            <Txt variant="h2" weight="black">
              {name || uxRefresh.profileMissing}
            </Txt>
            {user?.email ? (
              <Txt variant="caption" tone="muted">
                {ltr(user.email)}
              </Txt>
            ) : null}
            {session.isDemo ? (
              <Row>
                <Badge tone="demo" label={he.common.exampleProfile} />
              </Row>
            ) : null}
          </Stack>
        </Row>
        <Button
          testID="profile-edit"
          label={he.profile.editAction}
          onPress={() => router.push('/profile/edit')}
        />
        <Txt variant="caption" tone="muted">
          {uxRefresh.profilePrivateDetails}
        </Txt>
      </Stack>
    </Card>
  );
}
