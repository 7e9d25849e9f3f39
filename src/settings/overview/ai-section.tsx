import { isAiServerConfigured } from '@/ai/ai-client';
import { setAiConsent, useAiConsent } from '@/ai/ai-consent';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Divider, InsightsIcon, Stack, space, ToggleRow, Txt } from '@/ui';
import { SettingsSection } from './settings-section';

/** The consent to AI estimates. A change takes effect at once, even if it cannot be stored. */
export function AiSection() {
  const { ai: provider } = useApp();
  const { ai, settings, uxRefresh } = he;
  const consent = useAiConsent();
  const { isLive, model } = provider.info();
  const isUnsaved = isLive && consent?.isStored === false;
  return (
    <SettingsSection
      title={settings.ai}
      summary={uxRefresh.settingsAiBody}
      Icon={InsightsIcon}
      keepOpen={isUnsaved}
    >
      <Stack gap={space.sm}>
        <Txt weight="bold">{ai.consentTitle}</Txt>
        <Txt variant="bodySm">{ai.consentBody}</Txt>
        <Txt variant="caption" tone="muted">
          {ai.consentStays}
        </Txt>
      </Stack>
      <Divider />
      {isLive ? (
        <Stack gap={space.sm}>
          <ToggleRow
            title={ai.consentToggle}
            subtitle={consent?.isGranted ? ai.consentOnNote : ai.consentOffNote}
            value={consent?.isGranted === true}
            disabled={!consent}
            onValueChange={(choice) => void setAiConsent(choice)}
          />
          {isUnsaved ? (
            <Txt variant="caption" tone="danger">
              {ai.consentNotPersisted}
            </Txt>
          ) : null}
          <Txt variant="caption" tone="faint">
            {model ? `${ai.serverNotice} · ${ltr(model)}` : ai.serverNotice}
          </Txt>
        </Stack>
      ) : (
        <Txt variant="bodySm" tone="muted">
          {isAiServerConfigured() ? ai.demoNotice : `${ai.noProviderTitle}. ${ai.noProviderBody}`}
        </Txt>
      )}
    </SettingsSection>
  );
}
