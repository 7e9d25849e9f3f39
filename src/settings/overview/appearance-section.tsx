import { formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Chip, MoonIcon, Row, ScrollAnchor, Segmented, Stack, space, ToggleRow, Txt } from '@/ui';
import { SettingsSection } from './settings-section';
import { usePreferences } from './use-preferences';

const TEXT_SCALES = [1, 1.15, 1.3, 1.5] as const;

export function AppearanceSection() {
  const { settings: texts, uiSettings, uxRefresh } = he;
  const { settings, change } = usePreferences();
  return (
    <SettingsSection
      title={uxRefresh.settingsAppearanceTitle}
      summary={uxRefresh.settingsAppearanceBody}
      Icon={MoonIcon}
    >
      <Row gap={space.md}>
        <MoonIcon />
        <Stack gap={2} style={{ flex: 1 }}>
          <Txt weight="bold">{uiSettings.appearancePreview}</Txt>
          <Txt variant="caption" tone="muted">
            {uiSettings.appearancePreviewBody}
          </Txt>
        </Stack>
      </Row>
      <Segmented
        accessibilityLabel={texts.theme}
        options={[
          { value: 'light', label: texts.themeLight },
          { value: 'dark', label: texts.themeDark },
          { value: 'system', label: texts.themeSystem },
        ]}
        value={settings.theme}
        onChange={(theme) => change({ theme })}
      />
      <Stack gap={space.sm}>
        <Txt weight="medium">{texts.largeText}</Txt>
        <ScrollAnchor partsAbove={settings.textScale}>
          <Row wrap>
            {TEXT_SCALES.map((textScale) => (
              <Chip
                key={textScale}
                label={formatPercent(textScale)}
                selected={textScale === settings.textScale}
                onPress={() => change({ textScale })}
              />
            ))}
          </Row>
        </ScrollAnchor>
      </Stack>
      <ToggleRow
        title={texts.reduceMotion}
        value={settings.reduceMotion}
        onValueChange={(reduceMotion) => change({ reduceMotion })}
      />
    </SettingsSection>
  );
}
