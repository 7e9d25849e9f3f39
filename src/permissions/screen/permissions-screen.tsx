import { useLocalSearchParams, useRouter } from 'expo-router';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { Banner, Button, Screen, SectionHeader, Stack, space, Txt } from '@/ui';
import { AccountSection } from './account-section';
import { NightInBackgroundCard, PermissionCard } from './permission-card';
import { ScreenTimePermissionCard } from './screen-time-permission-card';
import { StepsCard } from './steps-card';
import { type Permissions, usePermissions } from './use-permissions';

const KINDS = ['activity', 'notifications', 'exactAlarm', 'camera', 'microphone'] as const;

/** Lists all permissions, and connects the sources of steps and screen time. */
export function PermissionsScreen() {
  const { focus } = useLocalSearchParams<{ focus?: string }>();
  const permissions = usePermissions();
  return focus === 'screenTime' ? (
    <ScreenTimeSetup permissions={permissions} />
  ) : (
    <AllPermissions permissions={permissions} />
  );
}

function AllPermissions({ permissions }: { permissions: Permissions }) {
  const { permissionsHub } = he;
  return (
    <Screen>
      <SubScreenHeader title={permissionsHub.title} subtitle={permissionsHub.subtitle} />
      <Stack gap={space.xxl}>
        <Banner title={permissionsHub.introTitle} body={permissionsHub.introBody} />
        <AccountSection permissions={permissions} />
        <View>
          <SectionHeader
            title={permissionsHub.phoneTitle}
            subtitle={permissionsHub.phoneSubtitle}
          />
          <Stack gap={space.lg}>
            <StepsCard permissions={permissions} />
            <ScreenTime permissions={permissions} />
            {KINDS.map((kind) => (
              <PermissionCard key={kind} kind={kind} permissions={permissions} />
            ))}
            <NightInBackgroundCard permissions={permissions} />
          </Stack>
        </View>
        <Button variant="ghost" label={permissionsHub.refresh} onPress={permissions.refresh} />
        <Txt variant="caption" tone="muted">
          {permissionsHub.photosNote}
        </Txt>
      </Stack>
    </Screen>
  );
}

function ScreenTimeSetup({ permissions }: { permissions: Permissions }) {
  const { screenTime } = he.permissionsHub;
  const router = useRouter();
  return (
    <Screen testID="screen-time-permission-setup">
      <SubScreenHeader title={screenTime.setupTitle} subtitle={screenTime.setupSubtitle} />
      <Stack gap={space.lg}>
        <ScreenTime permissions={permissions} />
        <Button
          variant="ghost"
          label={screenTime.allPermissions}
          onPress={() => router.replace('/settings/permissions')}
        />
      </Stack>
    </Screen>
  );
}

function ScreenTime({ permissions }: { permissions: Permissions }) {
  const { states, busy, screenTime } = permissions;
  const router = useRouter();
  return (
    <ScreenTimePermissionCard
      state={states.screenTime}
      busy={busy === 'screenTime'}
      disabled={busy !== null && busy !== 'screenTime'}
      launchResult={screenTime.launch}
      checked={screenTime.checked}
      onOpenSettings={screenTime.openSettings}
      onOpenAppInfo={screenTime.openAppDetails}
      onVerify={screenTime.verify}
      onOpenData={() => router.replace('/screen-time')}
    />
  );
}
