import type { ReactNode } from 'react';
import { he } from '@/i18n/he';
import { Stack, space, Txt } from '@/ui';
import { ChoiceGroup } from '../choice-group';
import { SEX_CHOICE, SMOKING_CHOICE } from '../choices';
import { DetailFields } from '../detail-fields';
import { EnteredBodyMassIndex } from '../entered-body-mass-index';
import type { PersonalDetailsForm } from '../personal-details';
import { smokingStatusFromFlags, withSmokingStatus } from '../smoking-status';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

export function PersonalStep({ wizard }: { wizard: Onboarding }) {
  const { onboarding, profile } = he;
  const { answers, answer, answerDetails, hideWarning } = wizard;
  const { details, flags } = answers;
  const type = (patch: Partial<PersonalDetailsForm>) => {
    hideWarning();
    answerDetails(patch);
  };
  return (
    <>
      <StepIntro title={onboarding.personalTitle} subtitle={onboarding.personalBody} />
      <Stack gap={space.xl}>
        <DetailFields details={details} onChange={type} />
        <Question label={profile.physiologicalSex}>
          <ChoiceGroup
            {...SEX_CHOICE}
            value={details.physiologicalSex}
            onChange={(physiologicalSex) => answerDetails({ physiologicalSex })}
          />
        </Question>
        <Question label={profile.smokingStatus}>
          <ChoiceGroup
            {...SMOKING_CHOICE}
            value={smokingStatusFromFlags(flags)}
            onChange={(status) => answer({ flags: withSmokingStatus(flags, status) })}
          />
        </Question>
        <EnteredBodyMassIndex details={details} />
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
