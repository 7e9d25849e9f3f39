import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Button, Card, Stack, space, Txt } from '@/ui';

/** For somebody who is hardly awake: two large buttons, and why it rings. */
export function RingingCard() {
  const { tonight } = useApp();
  const { sleep } = he;
  if (!tonight.ringing) return null;
  return (
    <Card variant="brand">
      <Stack gap={space.xxl}>
        <Stack gap={space.sm} role="alert">
          <Txt variant="display" weight="black" align="center" accessibilityRole="header">
            {sleep.alarmRinging}
          </Txt>
          <Txt tone="muted" align="center">
            {sleep.alarm[tonight.ringing]}
          </Txt>
        </Stack>
        <Button
          size="lg"
          label={sleep.alarmDismiss}
          loading={tonight.working !== null}
          onPress={tonight.dismissAlarm}
        />
        <Button
          size="lg"
          variant="secondary"
          label={sleep.alarmSnoozeTen}
          onPress={tonight.snoozeAlarm}
        />
      </Stack>
    </Card>
  );
}
