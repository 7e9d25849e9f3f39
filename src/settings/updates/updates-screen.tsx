import { View } from 'react-native';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { Button, Card, Screen, SectionHeader, Stack, space, Txt } from '@/ui';
import { isUpdateBusy, newerAndroidRelease } from './app-update-coordinator';
import { ContentUpdateCard } from './content-update-card';
import { InstalledCard } from './installed-card';
import { type AppUpdates, useAppUpdates } from './use-app-updates';

/** The installed version, content updates, and a newer release to download. */
export function AppUpdatesScreen() {
  const { appUpdates } = he;
  const updates = useAppUpdates();
  const { installation } = updates.state;
  const isFromStore = installation?.distributionChannel === 'google-play';
  return (
    <Screen>
      <SubScreenHeader title={appUpdates.title} subtitle={appUpdates.subtitle} />
      <Stack gap={space.xxl}>
        <InstalledCard installation={installation} isBusy={isUpdateBusy(updates.state)} />
        <View>
          <SectionHeader
            title={appUpdates.contentTitle}
            subtitle={isFromStore ? appUpdates.playContentBody : appUpdates.contentBody}
          />
          <ContentUpdateCard updates={updates} isFromStore={isFromStore} />
        </View>
        <ReleaseOffer updates={updates} />
        {isFromStore ? (
          <Txt variant="bodySm" tone="muted">
            {appUpdates.playBinaryBody}
          </Txt>
        ) : null}
        <Txt variant="caption" tone="muted">
          {appUpdates.privacy}
        </Txt>
      </Stack>
    </Screen>
  );
}

const MEGABYTE = 1_048_576;

function ReleaseOffer({ updates }: { updates: AppUpdates }) {
  const { appUpdates } = he;
  const release = newerAndroidRelease(updates.state);
  if (!release) return null;
  const size = formatNumber(Math.ceil(release.sizeBytes / MEGABYTE));
  return (
    <View>
      <SectionHeader title={`${appUpdates.apkTitle} ${ltr(release.version)}`} />
      <Card>
        <Stack>
          <Txt>{appUpdates.apkBody}</Txt>
          <Txt variant="caption" tone="muted">
            {`${appUpdates.apkSize}: ${size} ${appUpdates.megabytes}`}
          </Txt>
          <Button
            variant="secondary"
            label={appUpdates.apkDownload}
            disabled={isUpdateBusy(updates.state)}
            onPress={updates.openApk}
          />
        </Stack>
      </Card>
    </View>
  );
}
