import { useState } from 'react';
import { isAiServerConfigured } from '@/ai/ai-client';
import { readAiConsent, setAiConsent } from '@/ai/ai-consent';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { Divider, InsightsIcon, Stack, space, ToggleRow, Txt } from '@/ui';
import { SettingsSection } from './settings-section';

/** The consent to AI estimates. A change takes effect at once, even if it cannot be saved. */
function useAiConsent() {
  const { data: saved } = useAsyncData(readAiConsent, []);
  const [chosen, setChosen] = useState<boolean | null>(null);
  const [isSaved, setSaved] = useState(true);
  return {
    consent: chosen ?? saved,
    isSaved,
    choose(choice: boolean) {
      setChosen(choice);
      void setAiConsent(choice).then(setSaved);
    },
  };
}

export function AiSection() {
  const { ai: provider } = useApp();
  const { ai, settings, uxRefresh } = he;
  const { consent, isSaved, choose } = useAiConsent();
  const { isLive, model } = provider.info();
  return (
    <SettingsSection
      title={settings.ai}
      summary={uxRefresh.settingsAiBody}
      Icon={InsightsIcon}
      keepOpen={!isSaved}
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
            subtitle={consent ? ai.consentOnNote : ai.consentOffNote}
            value={consent === true}
            disabled={consent === null}
            onValueChange={choose}
          />
          {consent && !isSaved ? (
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
