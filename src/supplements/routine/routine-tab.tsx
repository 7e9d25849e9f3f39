import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Button, Stack, space } from '@/ui';
import { EmptyRoutine } from './empty-routine';
import { ItemCard } from './item-card';
import type { TabProps } from './use-routine';

export function RoutineTab({ routine, day }: TabProps) {
  const { supplements } = he;
  const router = useRouter();
  if (day.items.length === 0) return <EmptyRoutine routine={routine} />;
  return (
    <Stack gap={space.lg}>
      <Button label={supplements.add} onPress={() => routine.edit(null)} />
      {day.items.map((item) => (
        <ItemCard key={item.id} item={item} routine={routine} day={day} />
      ))}
      <Button
        variant="ghost"
        label={supplements.reminderSettings}
        onPress={() => router.push('/settings')}
      />
    </Stack>
  );
}
