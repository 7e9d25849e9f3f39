import { EQUIPMENT_LABELS } from '@/catalogue';
import { he } from '@/i18n/he';
import { AdaptiveGrid, BandIcon, Banner, ChairIcon, Stack, space } from '@/ui';
import { MatIcon, NoEquipmentIcon } from '../icons';
import { SetupChoice } from '../setup-choice';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

const EQUIPMENT = ['stableChair', 'resistanceBand', 'mat', 'none'] as const;

const ICONS = {
  stableChair: ChairIcon,
  resistanceBand: BandIcon,
  mat: MatIcon,
  none: NoEquipmentIcon,
};

export function EquipmentStep({ wizard }: { wizard: Onboarding }) {
  const { onboarding, profile } = he;
  const { equipment } = wizard.answers;
  const toggle = (item: string) =>
    wizard.answer({
      equipment: equipment.includes(item)
        ? equipment.filter((chosen) => chosen !== item)
        : [...equipment, item],
    });
  return (
    <>
      <StepIntro title={onboarding.equipmentTitle} />
      <Stack gap={space.lg}>
        <AdaptiveGrid minItemWidth={220} gap={space.sm}>
          {EQUIPMENT.map((item) => (
            <SetupChoice
              key={item}
              Icon={ICONS[item]}
              label={EQUIPMENT_LABELS[item]}
              selected={equipment.includes(item)}
              onPress={() => toggle(item)}
            />
          ))}
        </AdaptiveGrid>
        {equipment.includes('resistanceBand') ? (
          <Banner title={profile.equipmentBandsTypeHint} />
        ) : null}
      </Stack>
    </>
  );
}
