import { DayBar, type DayStepProps } from '@/screen/day-bar';
import { addDays } from '@/store/days';
import { Chip } from '@/ui';
import type { TabProps } from './use-routine';

export function RoutineDayBar({ routine, day: { date } }: TabProps) {
  return (
    <DayBar
      day={date}
      Step={DayChip}
      onStep={(days) => routine.browse(addDays(date, days))}
      onChoose={routine.browse}
    />
  );
}

const DayChip = ({ label, disabled, onPress }: DayStepProps) =>
  disabled ? null : <Chip label={label} onPress={onPress} />;
