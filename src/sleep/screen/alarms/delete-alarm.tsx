import { useState } from 'react';
import { useApp } from '@/shell/use-app';
import { Button, Stack, space, Txt } from '@/ui';

/** An alarm cannot be brought back, so it goes only after a second press. */
export function DeleteAlarm({ onDelete }: { onDelete(): void }) {
  const { sleep, uxRefresh } = useApp().strings;
  const [isAsking, setIsAsking] = useState(false);
  if (!isAsking) {
    return <Button variant="ghost" label={sleep.alarmDelete} onPress={() => setIsAsking(true)} />;
  }
  return (
    <Stack gap={space.sm}>
      <Txt variant="caption" tone="danger">
        {uxRefresh.alarmDeleteConfirm}
      </Txt>
      <Button
        variant="secondary"
        label={uxRefresh.alarmDeleteCancel}
        onPress={() => setIsAsking(false)}
      />
      <Button variant="danger" label={sleep.alarmDelete} onPress={onDelete} />
    </Stack>
  );
}
