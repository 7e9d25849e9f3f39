import type { ReactNode } from 'react';
import { formatNumber } from '@/i18n/format';
import { computeBmi } from '@/insights/body-mass-index';
import { useApp } from '@/shell/use-app';
import { Banner, LabelledField, Row, Stack, space, Txt } from '@/ui';
import { type PersonalDetailsForm, parsePersonalDetails } from '../personal-details';
import { SEXES, SMOKING } from './answers';
import { ChoiceGroup } from './choice-group';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

export function PersonalStep({ wizard }: { wizard: Onboarding }) {
  const { common, onboarding, profile } = useApp().strings;
  const { answers, answer, forgetInvalidDetail } = wizard;
  const { details, smoking } = answers;
  const change = (patch: Partial<PersonalDetailsForm>) =>
    answer({ details: { ...details, ...patch } });
  const type = (patch: Partial<PersonalDetailsForm>) => {
    forgetInvalidDetail();
    change(patch);
  };
  return (
    <>
      <StepIntro title={onboarding.personalTitle} subtitle={onboarding.personalBody} />
      <Stack gap={space.xl}>
        <Row align="flex-end" gap={space.md}>
          <LabelledField
            label={profile.age}
            value={details.ageYears}
            onChangeText={(ageYears) => type({ ageYears })}
            inputMode="numeric"
          />
          <LabelledField
            label={`${profile.height} (${common.cm})`}
            value={details.heightCm}
            onChangeText={(heightCm) => type({ heightCm })}
            inputMode="decimal"
          />
          <LabelledField
            label={`${profile.weight} (${common.kg})`}
            value={details.weightKg}
            onChangeText={(weightKg) => type({ weightKg })}
            inputMode="decimal"
          />
        </Row>
        <Question label={profile.physiologicalSex}>
          <ChoiceGroup
            label={profile.physiologicalSex}
            options={SEXES}
            labels={profile}
            value={details.physiologicalSex}
            onChange={(physiologicalSex) => change({ physiologicalSex })}
          />
        </Question>
        <Question label={profile.smokingStatus}>
          <ChoiceGroup
            label={profile.smokingStatus}
            options={SMOKING}
            labels={{
              yes: profile.smokingYes,
              no: profile.smokingNo,
              unspecified: profile.preferNotToSay,
            }}
            value={smoking}
            onChange={(status) => answer({ smoking: status })}
          />
        </Question>
        <BodyMassIndex details={details} />
        <Txt variant="caption" tone="muted">
          {onboarding.personalOptional}
        </Txt>
      </Stack>
    </>
  );
}

function Question({ label, children }: { label: string; children: ReactNode }) {
  return (
    <Stack gap={space.sm}>
      <Txt weight="bold">{label}</Txt>
      {children}
    </Stack>
  );
}

function BodyMassIndex({ details }: { details: PersonalDetailsForm }) {
  const { strings, today } = useApp();
  const parsed = parsePersonalDetails(details);
  if (!parsed.ok || parsed.heightCm === null || parsed.weightKg === null) return null;
  const bmi = computeBmi(
    { valueCm: parsed.heightCm, measuredAt: today },
    { valueKg: parsed.weightKg, measuredAt: today },
  );
  if (!bmi) return null;
  const { profile } = strings;
  return <Banner title={`${profile.bmi}: ${formatNumber(bmi.value)}`} body={profile.bmiNote} />;
}
