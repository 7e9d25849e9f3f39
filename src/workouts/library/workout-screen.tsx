import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { BAND_EQUIPMENT_NOTE } from '@/catalogue';
import { he } from '@/i18n/he';
import { AppHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import {
  Banner,
  Button,
  Card,
  PageIntro,
  Row,
  Screen,
  Stack,
  SwimIcon,
  space,
  Txt,
  WorkoutIcon,
} from '@/ui';
import { Filters } from './filters';
import { WorkoutJourneyCard } from './journey-card';
import { Results } from './results';
import { StyleTiles } from './style-tiles';
import { useLibrary } from './use-library';
import { useOpenSessions } from './use-open-sessions';

/** The workout tab: the workout to continue, and the library. */
export function WorkoutScreen() {
  const { workout, workoutLibrary } = he;
  const { session } = useApp();
  const openSessions = useOpenSessions();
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
        {session.isDemo ? null : <WorkoutJourneyCard {...openSessions} />}
        {/* Rendered earlier, it would jump when the card gets its height. */}
        {openSessions.isSettled ? <Library /> : null}
      </Stack>
    </Screen>
  );
}

function Library() {
  const { profile, workoutLibrary } = he;
  const library = useLibrary();
  return (
    <>
      <StyleTiles {...library} />
      <Filters {...library} />
      <Results {...library} />
      <Banner tone="warning" title={workoutLibrary.notReviewed} body={workoutLibrary.reviewNote} />
      {library.filter.category === 'bands' ? (
        <Banner title={profile.equipmentBandsTypeHint} body={BAND_EQUIPMENT_NOTE} />
      ) : null}
      <ManualActivityCard />
    </>
  );
}

function ManualActivityCard() {
  const { workoutLibrary } = he;
  const router = useRouter();
  return (
    <Card>
      <Stack>
        <Row gap={space.md} align="flex-start">
          <SwimIcon size={28} />
          <Stack gap={space.xs} style={styles.texts}>
            <Txt variant="h3" weight="bold">
              {workoutLibrary.manualTitle}
            </Txt>
            <Txt variant="bodySm" tone="muted">
              {workoutLibrary.manualBody}
            </Txt>
          </Stack>
        </Row>
        <Button
          variant="secondary"
          label={workoutLibrary.openActivity}
          onPress={() => router.push('/activity')}
        />
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1, minWidth: 0 } });
