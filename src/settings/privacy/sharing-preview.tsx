import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Avatar, Badge, Card, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import type { Sharing } from './use-sharing';

/** Shows the owner as their friends see them. */
export function SharingPreview({ sharing: { isAllowed } }: { sharing: Sharing }) {
  const { profile } = useApp();
  const { journal, privacy, refresh, tabs, uiSettings } = he;
  const isNamed = isAllowed('nameAndPhoto');
  const name = isNamed ? profile?.displayName || refresh.profile : uiSettings.anonymousMember;
  return (
    <View>
      <SectionHeader title={privacy.preview} subtitle={uiSettings.previewHint} />
      <Card>
        <Stack>
          <Row gap={space.md}>
            <Avatar size={48} name={name} uri={isNamed ? profile?.avatarUri : null} />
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
