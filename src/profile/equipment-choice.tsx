import { EQUIPMENT_LABELS } from '@/catalogue';
import { AdaptiveGrid, BandIcon, ChairIcon, space } from '@/ui';
import { MatIcon, NoEquipmentIcon } from './icons';
import { SetupChoice } from './setup-choice';

const EQUIPMENT = ['stableChair', 'resistanceBand', 'mat', 'none'] as const;

const ICONS = {
  stableChair: ChairIcon,
  resistanceBand: BandIcon,
  mat: MatIcon,
  none: NoEquipmentIcon,
};

type EquipmentChoiceProps = {
  value: readonly string[];
  onChange: (equipment: string[]) => void;
};

/** What the person can train with at home. */
export function EquipmentChoice({ value, onChange }: EquipmentChoiceProps) {
  return (
    <AdaptiveGrid minItemWidth={220} gap={space.sm}>
      {EQUIPMENT.map((item) => {
        const selected = value.includes(item);
        return (
          <SetupChoice
            key={item}
            Icon={ICONS[item]}
            label={EQUIPMENT_LABELS[item]}
            selected={selected}
            onPress={() =>
              onChange(selected ? value.filter((chosen) => chosen !== item) : [...value, item])
            }
          />
        );
      })}
    </AdaptiveGrid>
  );
}
