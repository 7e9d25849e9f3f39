import { type ComponentProps, type ComponentType, Fragment } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import {
  Banner,
  CameraIcon,
  Card,
  Divider,
  FriendsIcon,
  type IconProps,
  InsightsIcon,
  Row,
  SectionHeader,
  Stack,
  space,
  ToggleRow,
  WorkoutIcon,
} from '@/ui';
import type { Sharing } from './use-sharing';

/** The switches for what friends may see. */
export function SharingChoices({ sharing }: { sharing: Sharing }) {
  const { friends, groups, privacy } = he;
  const choices = [
    { scope: 'nameAndPhoto', Icon: FriendsIcon, title: privacy.shareName },
    {
      scope: 'workouts',
      Icon: WorkoutIcon,
      title: privacy.shareWorkouts,
      subtitle: privacy.workoutsNotShownYet,
    },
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
      subtitle: sharing.isAllowed('nutritionNumbers')
        ? groups.recordedCalories
        : privacy.shareWithoutCalories,
    },
  ] as const;
  return (
    <View>
      <SectionHeader title={friends.title} />
      <Stack>
        <Card>
          {choices.map(({ scope, ...texts }, index) => (
            <Fragment key={scope}>
              {index > 0 ? <Divider /> : null}
              <Choice
                {...texts}
                value={sharing.isAllowed(scope)}
                disabled={!sharing.canChange(scope)}
                onValueChange={(allowed) => void sharing.change(scope, allowed)}
              />
            </Fragment>
          ))}
        </Card>
        {sharing.isUnknown ? <Banner tone="warning" title={privacy.shareUnread} /> : null}
        {sharing.hasFailed && !sharing.isUnknown ? (
          <Banner tone="warning" title={privacy.shareSaveFailed} />
        ) : null}
      </Stack>
    </View>
  );
}

type ChoiceProps = ComponentProps<typeof ToggleRow> & { Icon: ComponentType<IconProps> };

function Choice({ Icon, ...row }: ChoiceProps) {
  return (
    <Row gap={space.md}>
      <Icon size={22} />
      <View style={{ flex: 1 }}>
        <ToggleRow {...row} />
      </View>
    </Row>
  );
}
