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
  WorkoutIcon,
} from '@/ui';
import type { Onboarding } from './use-onboarding';

export function WelcomeStep({ wizard }: { wizard: Onboarding }) {
  const { brand, onboarding, tabs, uiAccount } = he;
  const rooms = [
    { label: tabs.workout, Icon: WorkoutIcon },
    { label: tabs.journal, Icon: JournalIcon },
    { label: tabs.friends, Icon: FriendsIcon },
  ];
  return (
    <>
      <Txt variant="mega" weight="black" tone="info" style={styles.name}>
        {brand.name}
      </Txt>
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
      <Txt variant="bodySm" tone="muted" align="center" style={styles.note}>
        {uiAccount.welcomeNote}
      </Txt>
      <Button size="lg" label={onboarding.start} onPress={wizard.next} />
    </>
  );
}

const styles = StyleSheet.create({
  name: { marginTop: space.xxxl, marginBottom: space.xl },
  note: { marginTop: 'auto', paddingVertical: space.lg },
});
