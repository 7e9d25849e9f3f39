import { useRouter } from 'expo-router';
import { BAND_EQUIPMENT_NOTE } from '@/catalogue';
import { he } from '@/i18n/he';
import { AppHeader } from '@/screen/headers';
import {
  Banner,
  Card,
  ListRow,
  PageIntro,
  Screen,
  Stack,
  SwimIcon,
  space,
  WorkoutIcon,
} from '@/ui';
import { Filters } from './filters';
import { WorkoutJourneyCard } from './journey-card';
import { Results } from './results';
import { StyleTiles } from './style-tiles';
import { useJourney } from './use-journey';
import { useLibrary } from './use-library';

export function WorkoutScreen() {
  const { workout, workoutLibrary } = he;
  const journey = useJourney();
  return (
    <Screen>
      <AppHeader />
      <PageIntro
        eyebrow={workout.title}
        title={workoutLibrary.title}
        subtitle={workoutLibrary.subtitle}
        icon={<WorkoutIcon />}
      />
      <Stack gap={space.xxl}>
        <WorkoutJourneyCard {...journey} />
        {/* Nothing stands below the first card until that has its height. */}
        {journey.isKnown ? <Library /> : null}
      </Stack>
    </Screen>
  );
}

function Library() {
  const { profile, workoutLibrary } = he;
  const library = useLibrary();
  return (
    <>
      <OtherActivity />
      <StyleTiles {...library} />
      <Filters {...library} />
      <Results {...library} />
      <Banner tone="warning" title={workoutLibrary.notReviewed} body={workoutLibrary.reviewNote} />
      {library.choice.category === 'bands' ? (
        <Banner title={profile.equipmentBandsTypeHint} body={BAND_EQUIPMENT_NOTE} />
      ) : null}
    </>
  );
}

/** Above the long list, or nobody would find it. */
function OtherActivity() {
  const { workoutLibrary } = he;
  const router = useRouter();
  return (
    <Card padded={false} style={{ paddingHorizontal: space.lg }}>
      <ListRow
        title={workoutLibrary.manualTitle}
        subtitle={workoutLibrary.openActivity}
        leading={<SwimIcon size={28} />}
        onPress={() => router.push('/activity')}
      />
    </Card>
  );
}
