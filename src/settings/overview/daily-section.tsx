import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import { Chip, Row, space, Txt, useTheme, WaterIcon } from '@/ui';
import { SettingsSection } from './settings-section';
import { usePreferences } from './use-preferences';

const CUP_SIZES = [200, 250, 300, 500] as const;
const [CUP, ...LARGER] = DEFAULT_CONTAINERS;

/** The size of the cup that one press adds to the day's drinks. */
export function DailySection() {
  const { common, hydration, uxRefresh } = he;
  const { colors } = useTheme();
  const { settings, change } = usePreferences();
  const chosen = settings.containers[0]?.volumeMl;
  const inMl = (volume: number) => `${formatNumber(volume)} ${common.ml}`;
  return (
    <SettingsSection
      title={uxRefresh.settingsDailyTitle}
      summary={uxRefresh.settingsDailyBody}
      Icon={WaterIcon}
    >
      <Row gap={space.md}>
        <WaterIcon color={colors.domainWater} />
        <Txt variant="h1" weight="black" accessibilityRole="text">
          {inMl(chosen ?? CUP.volumeMl)}
        </Txt>
      </Row>
      <Row wrap>
        {CUP_SIZES.map((volumeMl) => (
          <Chip
            key={volumeMl}
            label={inMl(volumeMl)}
            selected={volumeMl === chosen}
            onPress={() => change({ containers: [{ ...CUP, volumeMl }, ...LARGER] })}
          />
        ))}
      </Row>
      <Txt variant="caption" tone="muted">
        {hydration.containerNote}
      </Txt>
    </SettingsSection>
  );
}
