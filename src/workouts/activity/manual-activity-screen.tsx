import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { AppHeader } from '@/screen/headers';
import {
  Banner,
  Button,
  Card,
  Chip,
  PageIntro,
  Row,
  Screen,
  ScrollIntoView,
  Stack,
  space,
  TextField,
  Txt,
  WorkoutIcon,
} from '@/ui';
import { MANUAL_ACTIVITY_TYPES } from './activity-types';
import { TodayActivities } from './today-activities';
import { useActivityEntry } from './use-activity-entry';

/** Records an activity that the phone can't measure, such as a swim. */
export function ManualActivityScreen() {
  const { activity, common } = he;
  const router = useRouter();
  const goBack = () => (router.canGoBack() ? router.back() : router.replace('/workout'));
  return (
    <Screen maxWidth={740}>
      <AppHeader />
      <Button
        variant="ghost"
        fullWidth={false}
        label={common.back}
        onPress={goBack}
        style={styles.back}
      />
      <PageIntro title={activity.title} subtitle={activity.swimNote} icon={<WorkoutIcon />} />
      <Stack gap={space.xxl}>
        <EntryCard />
        <TodayActivities />
      </Stack>
    </Screen>
  );
}

function EntryCard() {
  const { activity } = he;
  const { type, setType, text, changeText, save, isSaving, notice } = useActivityEntry();
  const notices = {
    invalid: { tone: 'warning', title: activity.invalidDuration },
    failed: { tone: 'warning', title: activity.saveFailed },
    saved: { tone: 'success', title: activity.saved },
  } as const;
  return (
    <Card>
      <Stack gap={space.lg}>
        <Stack gap={space.sm}>
          <Txt variant="bodySm" weight="medium">
            {activity.type}
          </Txt>
          <Row wrap>
            {MANUAL_ACTIVITY_TYPES.map((kind) => (
              <Chip
                key={kind}
                label={activity[kind]}
                selected={kind === type}
                onPress={() => setType(kind)}
              />
            ))}
          </Row>
        </Stack>
        <Stack gap={space.sm}>
          <Txt variant="bodySm" weight="medium">
            {activity.durationMinutes}
          </Txt>
          <TextField
            label={activity.durationMinutes}
            placeholder={activity.durationPlaceholder}
            value={text}
            onChangeText={changeText}
            onSubmitEditing={save}
            keyboardType="number-pad"
            returnKeyType="done"
          />
        </Stack>
        <Button label={activity.addAction} loading={isSaving} onPress={save} />
        {notice ? (
          <ScrollIntoView>
            <Banner isLive {...notices[notice]} />
          </ScrollIntoView>
        ) : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ back: { marginBottom: space.lg } });
