import { ActivityIndicator } from 'react-native';
import { he } from '@/i18n/he';
import { AppearanceChoice } from '@/profile/choices';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { StudioAppearanceChoice } from '@/store/settings';
import { Banner, Txt, useDelayedFlag, useTheme, WorkoutIcon } from '@/ui';
import { SettingsSection } from './settings-section';

export function StudioAppearanceCard() {
  const { session, settings, updateSettings } = useApp();
  const { common, profile, uxRefresh } = he;
  const { colors } = useTheme();
  const { ownerId } = session;
  const saving = useAction((choice: StudioAppearanceChoice) =>
    updateSettings({ studioAppearanceByOwner: { [ownerId]: choice } }),
  );
  const isSaving = useDelayedFlag(saving.running !== null);
  return (
    <SettingsSection
      title={profile.studioAppearanceTitle}
      summary={uxRefresh.settingsStudioBody}
      Icon={WorkoutIcon}
    >
      <Txt variant="bodySm" tone="muted">
        {profile.studioAppearanceHint}
      </Txt>
      {isSaving ? (
        <ActivityIndicator role="progressbar" aria-label={common.loading} color={colors.action} />
      ) : null}
      <AppearanceChoice
        value={settings.studioAppearanceByOwner?.[ownerId] ?? 'auto'}
        onChange={saving.run}
        disabled={isSaving}
      />
      {saving.failure ? <Banner tone="warning" title={profile.studioAppearanceSaveFailed} /> : null}
    </SettingsSection>
  );
}
