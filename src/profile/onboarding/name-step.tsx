import { he } from '@/i18n/he';
import { Stack, space, Txt } from '@/ui';
import { TextField } from '@/ui/text-field';
import { AppearanceChoice } from '../choices';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

export function NameStep({ wizard }: { wizard: Onboarding }) {
  const { onboarding, profile } = he;
  const { answers, answer, busy, canContinue, next } = wizard;
  return (
    <>
      <StepIntro title={onboarding.nameTitle} />
      <TextField
        label={onboarding.namePlaceholder}
        placeholder={onboarding.namePlaceholder}
        value={answers.displayName}
        onChangeText={(displayName) => answer({ displayName })}
        autoComplete="given-name"
        returnKeyType="next"
        onSubmitEditing={canContinue ? next : undefined}
      />
      <Stack gap={space.sm} style={{ marginTop: space.xxxl }}>
        <Txt variant="h3" weight="bold">
          {profile.studioAppearanceTitle}
        </Txt>
        <Txt variant="bodySm" tone="muted" style={{ marginBottom: space.xs }}>
          {profile.studioAppearanceHint}
        </Txt>
        <AppearanceChoice
          value={answers.appearance}
          onChange={(appearance) => answer({ appearance })}
          disabled={busy}
        />
      </Stack>
    </>
  );
}
