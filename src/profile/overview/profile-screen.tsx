import { useRouter } from 'expo-router';
import { View } from 'react-native';
import { EQUIPMENT_LABELS } from '@/catalogue';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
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
import { HEALTH_FLAGS } from '../health-flags';
import { AdminLink } from './admin-link';
import { IdentityCard } from './identity-card';
import { ProgressLinks } from './progress-links';
import { SummaryCard } from './summary-card';

const WIDEST = 880;

/** The owner's profile, with links to their progress, goals and settings. */
export function ProfileScreen() {
  const { profile, uxRefresh } = he;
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
  const { profile } = useApp();
  const marked = HEALTH_FLAGS.filter((flag) => profile?.flags.includes(flag));
  return (
    <View>
      <SectionHeader title={he.profile.healthFlags} />
      <Card>
        <Stack>
          {marked.length > 0 ? (
            <Row wrap>
              {marked.map((flag) => (
                <Badge key={flag} tone="info" label={he.profile.flag[flag]} />
              ))}
            </Row>
          ) : (
            <Txt>{he.profile.noHealthFlags}</Txt>
          )}
          <Txt variant="caption" tone="muted">
            {he.uxRefresh.profileAdaptationNote}
          </Txt>
        </Stack>
      </Card>
    </View>
  );
}

function Equipment() {
  const { profile } = useApp();
  const labels = new Map(Object.entries(EQUIPMENT_LABELS));
  const equipment = profile?.equipment ?? [];
  return (
    <View>
      <SectionHeader title={he.profile.equipment} />
      <Card>
        {equipment.length > 0 ? (
          <Row wrap>
            {equipment.map((item) => (
              <Chip key={item} label={labels.get(item) ?? item} />
            ))}
          </Row>
        ) : (
          <Txt>{he.profile.equipmentNone}</Txt>
        )}
      </Card>
    </View>
  );
}

function SettingsCard() {
  const { settings, uxRefresh } = he;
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
