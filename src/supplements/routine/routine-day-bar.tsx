import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { addDays } from '@/store/days';
import { Button, Chip, Row, Stack, Txt } from '@/ui';
import type { Routine } from './use-routine';

/** Chooses today or any earlier day. */
export function RoutineDayBar({ routine }: { routine: Routine }) {
  const { today } = useApp();
  const { date } = routine;
  const { backToday, nextDay, previousDay } = he.supplements;
  return (
    <Stack>
      <Row wrap justify="space-between">
        <Chip repeats label={previousDay} onPress={() => routine.browse(addDays(date, -1))} />
        <Txt weight="bold" align="center" aria-live="polite" style={{ flexGrow: 1 }}>
          {formatDate(date)}
        </Txt>
        <Chip
          repeats
          label={nextDay}
          disabled={date >= today}
          onPress={() => routine.browse(addDays(date, 1))}
        />
      </Row>
      {date < today ? (
        <Button variant="ghost" label={backToday} onPress={() => routine.browse(today)} />
      ) : null}
    </Stack>
  );
}
