import { TimeWheel } from '@/ui';
import { DEFAULT_ALARM, parseTimeOfDay } from './alarm-times';

type AlarmTimeWheelProps = {
  /** As it is stored: "07:00", or "7:00". */
  wakeTime: string;
  /** Given two digits for the hour and two for the minute. */
  onChange(wakeTime: string): void;
  hourLabel: string;
  minuteLabel: string;
};

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** What is no time of day shows the usual one, until somebody turns the wheel. */
export function AlarmTimeWheel({ wakeTime, onChange, ...labels }: AlarmTimeWheelProps) {
  const minutes = parseTimeOfDay(wakeTime) ?? parseTimeOfDay(DEFAULT_ALARM.wakeTime) ?? 0;
  return (
    <TimeWheel
      {...labels}
      hour={Math.floor(minutes / 60)}
      minute={minutes % 60}
      onChange={(hour, minute) => onChange(`${twoDigits(hour)}:${twoDigits(minute)}`)}
    />
  );
}
