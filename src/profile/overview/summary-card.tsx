import { View } from 'react-native';
import { formatDate, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { AdaptiveGrid, Card, Divider, ListRow, SectionHeader, Stack, space, Txt } from '@/ui';
import { formatWeightNumber, WEIGHT_UNIT } from '@/weight/weight-unit';
import { computeBmi } from '../guidance/body-mass-index';
import { recommendationInput } from '../guidance/recommendation-input';
import { SEXES } from '../personal-details';
import { smokingStatusFromFlags } from '../smoking-status';

/** Age, measurements and other answers of the profile. */
export function SummaryCard() {
  const { profile } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { common, uiSettings, uxRefresh } = he;
  const texts = he.profile;
  const measuredAt = profile?.weightMeasuredAt;
  return (
    <View>
      <SectionHeader title={uxRefresh.profileSummaryTitle} subtitle={uiSettings.measurementsNote} />
      <Card>
        <Stack style={{ marginBottom: space.md }}>
          <AdaptiveGrid minItemWidth={90} maxColumns={3} gap={space.md}>
            <Figure label={texts.age} value={profile?.ageYears} unit={uxRefresh.profileAgeUnit} />
            <Figure
              label={texts.height}
              value={profile?.heightCm}
              write={(value) => formatNumber(value, 1)}
              unit={common.cm}
            />
            {hidesNumbers ? null : (
              <Figure
                label={texts.weight}
                value={profile?.weightKg}
                write={formatWeightNumber}
                unit={WEIGHT_UNIT}
              />
            )}
          </AdaptiveGrid>
          {measuredAt && !hidesNumbers ? (
            <Txt variant="caption" tone="muted">
              {`${texts.weight}: ${texts.measuredAt} ${formatDate(measuredAt)}`}
            </Txt>
          ) : null}
        </Stack>
        <Answers />
      </Card>
    </View>
  );
}

type FigureProps = {
  label: string;
  value: number | null | undefined;
  write?: (value: number) => string;
  unit: string;
};

function Figure({ label, value = null, write = formatNumber, unit }: FigureProps) {
  const { profileMissing } = he.uxRefresh;
  return (
    <Stack gap={2}>
      <Txt variant="caption" tone="muted">
        {label}
      </Txt>
      {value === null ? (
        <Txt variant="bodySm">{profileMissing}</Txt>
      ) : (
        <>
          <Txt variant="h2" weight="bold" accessibilityRole="text">
            {write(value)}
          </Txt>
          <Txt variant="caption" tone="muted">
            {unit}
          </Txt>
        </>
      )}
    </Stack>
  );
}

function Answers() {
  const { profile, session } = useApp();
  const texts = he.profile;
  const { profileMissing, profileSexLabel, profileSmokingLabel } = he.uxRefresh;
  const sex = SEXES.find((known) => known === profile?.physiologicalSex) ?? 'preferNotToSay';
  const smoking = {
    yes: texts.smokingYes,
    no: texts.smokingNo,
    unspecified: texts.preferNotToSay,
  };
  const { height, weight } = recommendationInput(session.ownerId, profile);
  const bmi = computeBmi(height, weight);
  const hidesNumbers = useHidesNumbers();
  const bodyMassIndex = [texts.bmi, bmi ? formatNumber(bmi.value, 1) : profileMissing] as const;
  const answers = [
    [profileSexLabel, texts[sex]],
    [profileSmokingLabel, smoking[smokingStatusFromFlags(profile?.flags ?? null)]],
    ...(hidesNumbers ? [] : [bodyMassIndex]),
  ] as const;
  return (
    <>
      {answers.map(([label, value]) => (
        <View key={label}>
          <Divider />
          <ListRow title={label} trailing={<Txt weight="bold">{value}</Txt>} />
        </View>
      ))}
      {hidesNumbers ? null : (
        <Txt variant="caption" tone="muted">
          {texts.bmiNote}
        </Txt>
      )}
    </>
  );
}
