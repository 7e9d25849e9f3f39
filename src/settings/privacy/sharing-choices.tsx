import { Fragment } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import {
  Banner,
  CameraIcon,
  Card,
  Divider,
  FriendsIcon,
  InsightsIcon,
  Row,
  SectionHeader,
  Stack,
  space,
  ToggleRow,
  WorkoutIcon,
} from '@/ui';
import type { Sharing } from './use-sharing';

export function SharingChoices({ sharing }: { sharing: Sharing }) {
  const { common, friends, privacy } = he;
  const choices = [
    { scope: 'nameAndPhoto', Icon: FriendsIcon, title: privacy.shareName },
    { scope: 'workouts', Icon: WorkoutIcon, title: privacy.shareWorkouts },
    {
      scope: 'mealPhotos',
      Icon: CameraIcon,
      title: privacy.shareMealPhotos,
      subtitle: privacy.shareMealPhotosBody,
    },
    {
      scope: 'nutritionNumbers',
      Icon: InsightsIcon,
      title: privacy.shareNutritionNumbers,
      subtitle: privacy.shareCompletionOnly,
    },
  ] as const;
  return (
    <View>
      <SectionHeader title={friends.title} />
      <Stack>
        <Card>
          {choices.map(({ scope, Icon, ...texts }, index) => (
            <Fragment key={scope}>
              {index > 0 ? <Divider /> : null}
              <Row gap={space.md}>
                <Icon size={22} />
                <View style={{ flex: 1 }}>
                  <ToggleRow
                    {...texts}
                    value={sharing.isAllowed(scope)}
                    disabled={!sharing.canChange(scope)}
                    onValueChange={(allowed) => void sharing.change(scope, allowed)}
                  />
                </View>
              </Row>
            </Fragment>
          ))}
        </Card>
        {sharing.hasFailed ? (
          <Banner
            tone="warning"
            title={privacy.shareSaveFailed}
            actionLabel={common.retry}
            onAction={sharing.isUnknown ? sharing.askAgain : undefined}
          />
        ) : null}
      </Stack>
    </View>
  );
}
