import { useRouter } from 'expo-router';
import { View } from 'react-native';
import { SubScreenHeader } from '@/shell/headers';
import { useApp } from '@/shell/use-app';
import {
  Badge,
  Card,
  Chevron,
  Chip,
  LockIcon,
  Row,
  Screen,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';
import { EQUIPMENT_LABELS } from '@/workouts/catalogue';
import { HEALTH_FLAGS } from '../health-flags';
import { AdminLink } from './admin-link';
import { IdentityCard } from './identity-card';
import { ProgressLinks } from './progress-links';
import { SummaryCard } from './summary-card';

const WIDEST = 880;

/** Who the person is, as far as they said, and the ways to everything that is theirs. */
export function ProfileScreen() {
  const { profile, uxRefresh } = useApp().strings;
  return (
    <Screen maxWidth={WIDEST} testID="profile-overview">
      <SubScreenHeader title={profile.title} subtitle={uxRefresh.profileSubtitle} />
      <Stack gap={space.xxl}>
        <IdentityCard />
        <SummaryCard />
        <ProgressLinks />
        <HealthFlags />
        <Equipment />
        <SettingsCard />
        <AdminLink />
      </Stack>
    </Screen>
  );
}

function HealthFlags() {
  const { profile, strings } = useApp();
  const marked = HEALTH_FLAGS.filter((flag) => profile?.flags.includes(flag));
  return (
    <View>
      <SectionHeader title={strings.profile.healthFlags} />
      <Card>
        <Stack>
          {marked.length > 0 ? (
            <Row wrap>
              {marked.map((flag) => (
                <Badge key={flag} tone="info" label={strings.profile.flag[flag]} />
              ))}
            </Row>
          ) : (
            <Txt>{strings.profile.noHealthFlags}</Txt>
          )}
          <Txt variant="caption" tone="muted">
            {strings.uxRefresh.profileAdaptationNote}
          </Txt>
        </Stack>
      </Card>
    </View>
  );
}

function Equipment() {
  const { profile, strings } = useApp();
  const labels = new Map(Object.entries(EQUIPMENT_LABELS));
  const equipment = profile?.equipment ?? [];
  return (
    <View>
      <SectionHeader title={strings.profile.equipment} />
      <Card>
        {equipment.length > 0 ? (
          <Row wrap>
            {equipment.map((item) => (
              <Chip key={item} label={labels.get(item) ?? item} />
            ))}
          </Row>
        ) : (
          <Txt>{strings.profile.equipmentNone}</Txt>
        )}
      </Card>
    </View>
  );
}

function SettingsCard() {
  const { settings, uxRefresh } = useApp().strings;
  const router = useRouter();
  return (
    <Card accessibilityLabel={settings.title} onPress={() => router.push('/settings')}>
      <Row gap={space.md}>
        <LockIcon size={22} />
        <Stack gap={2} style={{ flex: 1 }}>
          <Txt weight="bold">{settings.title}</Txt>
          <Txt variant="caption" tone="muted">
            {uxRefresh.profileSettingsBody}
          </Txt>
        </Stack>
        <Chevron />
      </Row>
    </Card>
  );
}
