import { formatTimeOfDay, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useEachMinute } from '@/sleep/screen/use-each-minute';
import { Button, Stack, space, Txt } from '@/ui';
import { NightCard } from './night-card';

/** For somebody who is hardly awake. */
export function RingingCard() {
  const { tonight } = useApp();
  return tonight.ringing ? <Ringing note={he.sleep.alarm[tonight.ringing]} /> : null;
}

/** The time, two large buttons, and why it rings. */
function Ringing({ note }: { note: string }) {
  const { tonight } = useApp();
  const { sleep } = he;
  const time = useEachMinute(() => formatTimeOfDay(Date.now()));
  return (
    <NightCard>
      <Stack gap={space.sm} role="alert">
        <Txt variant="h1" weight="bold" align="center" accessibilityRole="header">
          {sleep.alarmRinging}
        </Txt>
        <Txt variant="mega" weight="black" align="center" style={{ fontVariant: ['tabular-nums'] }}>
          {ltr(time)}
        </Txt>
        <Txt tone="muted" align="center">
          {note}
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
    </NightCard>
  );
}
