import { he } from '@/i18n/he';
import { DayBar, type DayStepProps } from '@/screen/day-bar';
import { useApp } from '@/screen/use-app';
import { addDays } from '@/store/days';
import { Button, Chip, Stack } from '@/ui';
import type { TabProps } from './use-routine';

export function RoutineDayBar({ routine, day: { date } }: TabProps) {
  const { today } = useApp();
  return (
    <Stack>
      <DayBar
        day={date}
        Step={DayChip}
        onStep={(days) => routine.browse(addDays(date, days))}
        onChoose={routine.browse}
      />
      {date < today ? (
        <Button
          variant="ghost"
          label={he.supplements.backToday}
          onPress={() => routine.browse(today)}
        />
      ) : null}
    </Stack>
  );
}

const DayChip = ({ label, disabled, onPress }: DayStepProps) =>
  disabled ? null : <Chip label={label} onPress={onPress} />;
