import { View } from 'react-native';
import { getMemberDisplayProfile } from '@/api/groups';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { Avatar, Badge, Card, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import type { Sharing } from './use-sharing';

/** Shows the owner as their friends see them. */
export function SharingPreview({ sharing: { isAllowed, canChange } }: { sharing: Sharing }) {
  const { profile, session } = useApp();
  const { groupId, ownerId } = session;
  const { journal, privacy, refresh, tabs, uiSettings } = he;
  const isNamed = isAllowed('nameAndPhoto');
  // Read from the server: another phone may have uploaded a different name and photo.
  const isPublic = isNamed && groupId !== '' && canChange('nameAndPhoto');
  const { data: published } = useAsyncData(
    async () => (isPublic ? getMemberDisplayProfile(groupId, ownerId) : null),
    [],
    [isPublic],
  );
  const ownName = published?.displayName || profile?.displayName || refresh.profile;
  const name = isNamed ? ownName : uiSettings.anonymousMember;
  const photo = published ? published.avatarDataUri : profile?.avatarUri;
  return (
    <View>
      <SectionHeader title={privacy.preview} subtitle={uiSettings.previewHint} />
      <Card>
        <Stack>
          <Row gap={space.md}>
            <Avatar size={48} name={name} uri={isNamed ? photo : null} />
            <Stack gap={space.sm} style={{ flex: 1 }}>
              <Txt weight="bold">{name}</Txt>
              <Row wrap>
                {isAllowed('workouts') ? <Badge tone="success" label={tabs.workout} /> : null}
                {isAllowed('mealPhotos') ? <Badge tone="warning" label={journal.meals} /> : null}
                {isAllowed('nutritionNumbers') ? (
                  <Badge tone="info" label={journal.calories} />
                ) : (
                  <Badge label={privacy.shareWithoutCalories} />
                )}
              </Row>
            </Stack>
          </Row>
          <Txt variant="caption" tone="faint">
            {privacy.screenshotNote}
          </Txt>
        </Stack>
      </Card>
    </View>
  );
}
