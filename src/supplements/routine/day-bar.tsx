import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { addDays } from '@/store/days';
import { Button, Chip, DayChoice, Row, Stack } from '@/ui';
import type { TabProps } from './use-routine';

/** Goes back as far as somebody likes, and never past today. */
export function DayBar({ routine, day: { date } }: TabProps) {
  const { today } = useApp();
  const { supplements } = he;
  const isEarlier = date < today;
  return (
    <Stack>
      <Row wrap justify="space-between">
        <Chip label={supplements.previousDay} onPress={() => routine.browse(addDays(date, -1))} />
        <DayChoice day={date} today={today} onChoose={routine.browse} />
        {isEarlier ? (
          <Chip label={supplements.nextDay} onPress={() => routine.browse(addDays(date, 1))} />
        ) : null}
      </Row>
      {isEarlier ? (
        <Button
          variant="ghost"
          label={supplements.backToday}
          onPress={() => routine.browse(today)}
        />
      ) : null}
    </Stack>
  );
}
