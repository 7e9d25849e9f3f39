import { useState } from 'react';
import { useApp } from '@/shell/use-app';
import { Button, Stack, StateView, space } from '@/ui';
import { dosesForDate, isSettled } from '../doses';
import { DayBar } from './day-bar';
import { DoseCard } from './dose-card';
import { EmptyRoutine } from './empty-routine';
import { SummaryCard } from './summary-card';
import { doseKey, type TabProps } from './use-routine';

export function TodayTab({ routine, day }: TabProps) {
  const { supplements } = useApp().strings;
  const [opened, setOpened] = useState<string | null>(null);
  const { items, reminders, logs, date } = day;
  if (items.length === 0) return <EmptyRoutine routine={routine} />;
  const doses = dosesForDate(items, reminders, logs, date);
  const next = doses.find(({ log }) => !isSettled(log));
  return (
    <Stack gap={space.lg}>
      <DayBar routine={routine} day={day} />
      <SummaryCard doses={doses} />
      {doses.length === 0 ? (
        <StateView state="empty" title={supplements.noDueToday} body={supplements.noDueTodayBody} />
      ) : null}
      {doses.map((dose) => {
        const key = doseKey(dose);
        return (
          <DoseCard
            key={key}
            dose={dose}
            isNext={dose === next}
            routine={routine}
            isOpen={key === opened}
            onToggle={() => setOpened(key === opened ? null : key)}
          />
        );
      })}
      <Button variant="ghost" label={supplements.add} onPress={() => routine.edit(null)} />
    </Stack>
  );
}
