import { he } from '@/i18n/he';
import { useOpenOwn } from '@/screen/use-open-own';
import { Button, Stack, space } from '@/ui';
import { EmptyRoutine } from './empty-routine';
import { ItemCard } from './item-card';
import type { TabProps } from './use-routine';

/** The items of the routine, to edit or remove. */
export function RoutineTab({ routine, day }: TabProps) {
  const { supplements } = he;
  const openOwn = useOpenOwn();
  return (
    <Stack gap={space.lg}>
      {day.items.length === 0 ? <EmptyRoutine /> : null}
      {day.items.map((item) => (
        <ItemCard key={item.id} item={item} routine={routine} day={day} />
      ))}
      <Button
        variant="ghost"
        label={supplements.reminderSettings}
        onPress={() => openOwn('/settings')}
      />
    </Stack>
  );
}
