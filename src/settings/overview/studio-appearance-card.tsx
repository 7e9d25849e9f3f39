import { he } from '@/i18n/he';
import { AppearanceChoice } from '@/profile/choices';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { StudioAppearanceChoice } from '@/store/settings';
import { Banner, Txt, WorkoutIcon } from '@/ui';
import { SettingsSection } from './settings-section';

export function StudioAppearanceCard() {
  const { session, settings, updateSettings } = useApp();
  const { profile, uxRefresh } = he;
  const { ownerId } = session;
  const saving = useAction((choice: StudioAppearanceChoice) =>
    updateSettings({ studioAppearanceByOwner: { [ownerId]: choice } }),
  );
  return (
    <SettingsSection
      title={profile.studioAppearanceTitle}
      summary={uxRefresh.settingsStudioBody}
      Icon={WorkoutIcon}
    >
      <Txt variant="bodySm" tone="muted">
        {profile.studioAppearanceHint}
      </Txt>
      <AppearanceChoice
        value={settings.studioAppearanceByOwner?.[ownerId] ?? 'auto'}
        onChange={saving.run}
      />
      {saving.failure ? <Banner tone="warning" title={profile.studioAppearanceSaveFailed} /> : null}
    </SettingsSection>
  );
}
