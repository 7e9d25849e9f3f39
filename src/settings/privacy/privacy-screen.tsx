import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { AdaptiveGrid, Banner, Button, Card, LockIcon, Row, Screen, Stack, space, Txt } from '@/ui';
import { SharingChoices } from './sharing-choices';
import { SharingPreview } from './sharing-preview';
import { useSharing } from './use-sharing';

/** What friends may see of the owner, with a preview, and what is never shared. */
export function PrivacyScreen() {
  const { labs, privacy, score, uiSettings } = he;
  const sharing = useSharing();
  return (
    <Screen>
      <SubScreenHeader title={privacy.title} subtitle={uiSettings.privacySubtitle} />
      <Stack gap={space.xxl}>
        <Banner title={privacy.sharingDefaults} />
        <GroupsCard />
        <AdaptiveGrid minItemWidth={330}>
          <SharingChoices sharing={sharing} />
          <SharingPreview sharing={sharing} />
        </AdaptiveGrid>
        <Card>
          <Row gap={space.md} align="flex-start">
            <LockIcon size={22} />
            <Stack gap={space.xs} style={{ flex: 1 }}>
              <Txt weight="bold">{privacy.neverShared}</Txt>
              <Txt variant="bodySm">{privacy.neverSharedList}</Txt>
              <Txt variant="bodySm">{labs.countInGroups}</Txt>
            </Stack>
          </Row>
        </Card>
        <Banner tone="neutral" title={score.rules.privacyNeutral} />
        <Stack gap={space.sm}>
          <Button
            variant="secondary"
            disabled
            label={`${privacy.revoke} · ${uiSettings.actionUnavailable}`}
          />
          <Txt variant="caption" tone="muted" align="center">
            {privacy.revokeBody}
          </Txt>
        </Stack>
      </Stack>
    </Screen>
  );
}

function GroupsCard() {
  const { sharing } = he.groups;
  const router = useRouter();
  return (
    <Card>
      <Stack>
        <Txt>{sharing.manageGroupsBody}</Txt>
        <Button
          variant="secondary"
          label={sharing.manageGroups}
          onPress={() => router.push('/settings/group-sharing')}
        />
      </Stack>
    </Card>
  );
}
