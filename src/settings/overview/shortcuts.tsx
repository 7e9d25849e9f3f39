import { type Href, useRouter } from 'expo-router';
import { Fragment, type ReactNode } from 'react';
import { View } from 'react-native';
import { useApp } from '@/shell/use-app';
import { Card, Divider, ListRow, LockIcon, SectionHeader } from '@/ui';

type Shortcut = { title: string; subtitle: string; leading?: ReactNode; href: Href };

export function Shortcuts() {
  const { healthStatus, stepSource, strings } = useApp();
  const { appUpdates, health, permissionsHub, privacy, profile, today, uxRefresh } = strings;
  const router = useRouter();
  // Health Connect counts without the application's help.
  const isCounting = stepSource.running || healthStatus?.isLiveConnection === true;
  const shortcuts: Shortcut[] = [
    { title: profile.title, subtitle: uxRefresh.profileSubtitle, href: '/profile' },
    {
      title: permissionsHub.title,
      subtitle: uxRefresh.settingsPermissionsBody,
      leading: <LockIcon size={22} />,
      href: '/settings/permissions',
    },
    {
      title: health.title,
      subtitle: isCounting ? today.stepsCounting : today.stepsOff,
      href: '/settings/health',
    },
    {
      title: privacy.title,
      subtitle: privacy.defaultPrivate,
      leading: <LockIcon size={22} />,
      href: '/settings/privacy',
    },
    { title: appUpdates.title, subtitle: appUpdates.settingsHint, href: '/settings/updates' },
  ];
  return (
    <View>
      <SectionHeader title={uxRefresh.settingsShortcuts} />
      <Card>
        {shortcuts.map(({ href, ...row }, index) => (
          <Fragment key={row.title}>
            {index > 0 ? <Divider /> : null}
            <ListRow {...row} onPress={() => router.push(href)} />
          </Fragment>
        ))}
      </Card>
    </View>
  );
}
