import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Button, Stack, Txt } from '@/ui';
import { NightCard } from './night-card';

/** Shown while the alarm rings, with large buttons to snooze and to dismiss it. */
export function RingingCard() {
  const { tonight } = useApp();
  const { sleep } = he;
  if (!tonight.ringing) return null;
  return (
    <NightCard>
      <Stack role="alert">
        <Txt variant="h1" weight="bold" accessibilityRole="header">
          {sleep.alarmRinging}
        </Txt>
      </Stack>
      <Button
        size="lg"
        variant="secondary"
        label={sleep.alarmSnoozeTen}
        disabled={tonight.working === 'finish'}
        onPress={tonight.snoozeAlarm}
      />
      <Button
        size="lg"
        label={sleep.alarmDismiss}
        loading={tonight.working !== null}
        onPress={tonight.dismissAlarm}
      />
      {/* Last, so that both buttons are in sight in very large text. */}
      <Txt tone="muted">{sleep.alarm[tonight.ringing]}</Txt>
    </NightCard>
  );
}
