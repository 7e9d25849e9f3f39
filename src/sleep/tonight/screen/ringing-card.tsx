import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Button, Stack, space, Txt } from '@/ui';
import { NightCard } from './night-card';

/** Shown while the alarm rings, with large buttons to snooze and to dismiss it. */
export function RingingCard() {
  const { tonight } = useApp();
  const { sleep } = he;
  if (!tonight.ringing) return null;
  return (
    <NightCard>
      <Stack gap={space.sm} role="alert">
        <Txt variant="h1" weight="bold" accessibilityRole="header">
          {sleep.alarmRinging}
        </Txt>
        <Txt tone="muted">{sleep.alarm[tonight.ringing]}</Txt>
      </Stack>
      <Button
        size="lg"
        variant="secondary"
        label={sleep.alarmSnoozeTen}
        onPress={tonight.snoozeAlarm}
      />
      <Button
        size="lg"
        label={sleep.alarmDismiss}
        loading={tonight.working !== null}
        onPress={tonight.dismissAlarm}
      />
    </NightCard>
  );
}
