import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { addDays } from '@/store/days';
import { Button, Chip, Row, Stack, Txt } from '@/ui';
import type { TabProps } from './use-routine';

/** Goes back as far as somebody likes, and never past today. */
export function DayBar({ routine, day: { date } }: TabProps) {
  const { today, strings } = useApp();
  const { supplements } = strings;
  const isEarlier = date < today;
  return (
    <Stack>
      <Row wrap>
        <Chip label={supplements.previousDay} onPress={() => routine.browse(addDays(date, -1))} />
        <Txt weight="bold" align="center" style={{ flexGrow: 1 }}>
          {formatDate(date)}
        </Txt>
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
