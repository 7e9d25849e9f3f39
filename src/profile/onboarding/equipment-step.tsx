import { he } from '@/i18n/he';
import { Banner, Stack, space } from '@/ui';
import { EquipmentChoice } from '../equipment-choice';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

export function EquipmentStep({ wizard }: { wizard: Onboarding }) {
  const { onboarding, profile } = he;
  const { equipment } = wizard.answers;
  return (
    <>
      <StepIntro title={onboarding.equipmentTitle} />
      <Stack gap={space.lg}>
        <EquipmentChoice value={equipment} onChange={(equipment) => wizard.answer({ equipment })} />
        {equipment.includes('resistanceBand') ? (
          <Banner title={profile.equipmentBandsTypeHint} />
        ) : null}
      </Stack>
    </>
  );
}
