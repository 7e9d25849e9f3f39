import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { useEachMinute } from '@/sleep/screen/use-each-minute';
import { Txt } from '@/ui';
import type { AlarmDeliveryStatus } from '../alarm-delivery';
import { daysUntilRing } from '../days-until-ring';
import type { SleepAlarm } from '../sleep-alarms';
import type { AlarmDelivery } from './use-alarm-delivery';

const MAY_NOT_RING: readonly (AlarmDeliveryStatus | null)[] = [
  'no-permission',
  'channel-blocked',
  'volume-muted',
  'failed',
];

const LATE_UNTIL_HOUR = 4;

function nextDay(alarm: SleepAlarm, silentUntil?: number): string {
  const { sleep } = he;
  const now = new Date();
  const days = daysUntilRing(alarm, now, silentUntil);
  if (days === null) return '';
  const day = sleep.alarmDaysShort[(now.getDay() + days) % 7] ?? '';
  // Whoever is still awake after midnight calls the coming morning "tomorrow".
  const isLate = now.getHours() < LATE_UNTIL_HOUR;
  const near = [sleep.alarmRingsToday, isLate ? undefined : sleep.alarmRingsTomorrow][days];
  return near ?? fill(sleep.alarmRingsOnDay, { day });
}

type NextRingProps = { alarm: SleepAlarm; delivery: AlarmDelivery };

/** On which day an alarm that is on rings next, unless the phone may keep silent. */
export function NextRing({ alarm, delivery }: NextRingProps) {
  const { sleep } = he;
  const day = useEachMinute(() => nextDay(alarm, delivery.silences[alarm.id]));
  const isDoubtful = MAY_NOT_RING.includes(delivery.status);
  return (
    <Txt variant="bodySm" weight="bold" tone={isDoubtful ? 'danger' : 'default'}>
      {isDoubtful ? sleep.alarmMayNotRing : day}
    </Txt>
  );
}
