import { formatClock } from '@/i18n/format';
import { TimeWheel } from '@/ui';
import { DEFAULT_ALARM, parseTimeOfDay } from './alarm-times';

type AlarmTimeWheelProps = {
  /** As stored: "07:00" or "7:00". */
  wakeTime: string;
  /** Called with two digits for the hour and two for the minute. */
  onChange(wakeTime: string): void;
  hourLabel: string;
  minuteLabel: string;
};

/** The wheels for an alarm's hour and minute. An invalid `wakeTime` is shown as the default one. */
export function AlarmTimeWheel({ wakeTime, onChange, ...labels }: AlarmTimeWheelProps) {
  const minutes = parseTimeOfDay(wakeTime) ?? parseTimeOfDay(DEFAULT_ALARM.wakeTime) ?? 0;
  return (
    <TimeWheel
      {...labels}
      hour={Math.floor(minutes / 60)}
      minute={minutes % 60}
      onChange={(hour, minute) => onChange(formatClock(hour * 60 + minute))}
    />
  );
}
