import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';

export function formatScreenTimeDuration(value: number): string {
  const texts = he.screenTime;
  if (value > 0 && value < 1) return texts.underMinute;
  const total = Number.isFinite(value) ? Math.max(0, Math.round(value)) : 0;
  const hours = Math.floor(total / 60);
  const minutes = total % 60;

  const hoursText = hours === 1 ? texts.oneHour : fill(texts.hours, { hours: formatNumber(hours) });
  const minutesText =
    minutes === 1 ? texts.oneMinute : fill(texts.minutes, { minutes: formatNumber(minutes) });
  if (hours === 0) return minutesText;
  if (minutes === 0) return hoursText;
  return fill(texts.hoursAndMinutes, { hours: hoursText, minutes: minutesText });
}
