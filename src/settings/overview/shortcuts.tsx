import { type Href, useRouter } from 'expo-router';
import { type ComponentType, Fragment } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Card, Divider, type IconProps, ListRow, LockIcon, SectionHeader } from '@/ui';

type Shortcut = { title: string; subtitle: string; Icon?: ComponentType<IconProps>; href: Href };

export function Shortcuts() {
  const { healthStatus, session, stepSource } = useApp();
  const { appUpdates, health, permissionsHub, privacy, profile, today, uxRefresh } = he;
  const router = useRouter();
  // Health Connect counts without the application's help.
  const isCounting = stepSource.running || healthStatus?.isLiveConnection === true;
  const counting = isCounting ? today.stepsCounting : today.stepsOff;
  const shortcuts: Shortcut[] = [
    {
      title: profile.title,
      subtitle: uxRefresh.profileSubtitle,
      href: '/profile',
    },
    {
      title: permissionsHub.title,
      subtitle: uxRefresh.settingsPermissionsBody,
      Icon: LockIcon,
      href: '/settings/permissions',
    },
    {
      title: health.title,
      subtitle: session.isDemo ? health.demoAdapter : counting,
      href: '/settings/health',
    },
    {
      title: privacy.title,
      subtitle: privacy.defaultPrivate,
      Icon: LockIcon,
      href: '/settings/privacy',
    },
    {
      title: appUpdates.title,
      subtitle: appUpdates.settingsHint,
      href: '/settings/updates',
    },
  ];
  return (
    <View>
      <SectionHeader title={uxRefresh.settingsShortcuts} />
      <Card>
        {shortcuts.map(({ href, Icon, ...row }, index) => (
          <Fragment key={row.title}>
            {index > 0 ? <Divider /> : null}
            <ListRow
              {...row}
              leading={Icon && <Icon size={22} />}
              onPress={() => router.push(href)}
            />
          </Fragment>
        ))}
      </Card>
    </View>
  );
}
