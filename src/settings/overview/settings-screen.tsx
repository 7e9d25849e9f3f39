import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { Banner, Row, Screen, Stack, space, Txt } from '@/ui';
import { AccountSection } from './account-section';
import { AiSection } from './ai-section';
import { AppearanceSection } from './appearance-section';
import { DailySection } from './daily-section';
import { NotificationsSection } from './notifications-section';
import { Shortcuts } from './shortcuts';
import { StudioAppearanceCard } from './studio-appearance-card';

const WIDEST = 880;

export function SettingsScreen() {
  const { progressSync, session } = useApp();
  const { brand, settings, uiSettings, uxRefresh } = he;
  // All that a person can still send or leave behind; the record itself never leaves the phone.
  const pending = progressSync?.remaining ?? 0;
  return (
    <Screen maxWidth={WIDEST}>
      <SubScreenHeader title={settings.title} subtitle={uxRefresh.settingsSubtitle} />
      <Stack gap={space.lg}>
        {session.isDemo ? (
          <Banner
            tone="demo"
            isLive={false}
            title={settings.demoMode}
            body={settings.demoModeBody}
          />
        ) : null}
        <Shortcuts />
        <AppearanceSection />
        <DailySection />
        <NotificationsSection />
        <AiSection />
        <StudioAppearanceCard />
        <AccountSection pending={pending} />
        <Row wrap justify="space-between">
          <Txt variant="tiny" tone="faint">
            {`${brand.name} · ${uiSettings.hebrew}`}
          </Txt>
          <Txt variant="tiny" tone="faint">
            {`${uiSettings.localStorage} · ${formatNumber(pending)} ${uiSettings.pending}`}
          </Txt>
        </Row>
      </Stack>
    </Screen>
  );
}
