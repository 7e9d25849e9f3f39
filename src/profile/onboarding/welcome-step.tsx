import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import {
  Button,
  Card,
  FriendsIcon,
  JournalIcon,
  PageIntro,
  Row,
  Stack,
  space,
  Txt,
  useTheme,
  Wordmark,
  WorkoutIcon,
} from '@/ui';
import type { Onboarding } from './use-onboarding';

export function WelcomeStep({ wizard }: { wizard: Onboarding }) {
  const { colors } = useTheme();
  const { onboarding, tabs, uiAccount } = he;
  const rooms = [
    { label: tabs.workout, Icon: WorkoutIcon },
    { label: tabs.journal, Icon: JournalIcon },
    { label: tabs.friends, Icon: FriendsIcon },
  ];
  return (
    <>
      <Wordmark width={176} height={77} color={colors.action} style={styles.wordmark} />
      <PageIntro
        title={onboarding.welcomeTitle}
        subtitle={onboarding.welcomeBody}
        eyebrow={uiAccount.setupEyebrow}
      />
      <Card>
        <Stack gap={space.xl}>
          {rooms.map(({ label, Icon }) => (
            <Row key={label} gap={space.md}>
              <Icon />
              <Txt weight="medium">{label}</Txt>
            </Row>
          ))}
        </Stack>
      </Card>
      <Stack gap={space.md} style={{ marginTop: 'auto', paddingTop: space.xxl }}>
        <Txt variant="bodySm" tone="muted" align="center">
          {uiAccount.welcomeNote}
        </Txt>
        <Button size="lg" label={onboarding.start} onPress={wizard.next} />
      </Stack>
    </>
  );
}

const styles = StyleSheet.create({
  wordmark: { alignSelf: 'flex-start', marginTop: space.xxxl, marginBottom: space.xl },
});
