import type { StepSourceId } from '@/steps/sources/step-sources';
import type { HealthSample } from '@/steps/types';
import { dedupeBySourceRecord } from './daily-steps';
import { addDays, type DateKey, dateKeyOf, startOfZonedDay } from './days';

export const ANDROID_PHONE_SOURCE_ID = 'ovra.android.recording';
export const HEALTH_CONNECT_SOURCE_ID = 'health-connect';

type Reading = Pick<HealthSample, 'startAt' | 'endAt' | 'value' | 'revision'>;

/**
 * What a reading makes of the one that is known of its record. The phone's recorder begins anew once
 * it was forgotten, and by itself forgets the hours that are ten days old: neither takes back what
 * was walked. Only a later count of the same time may be lower.
 */
export function judgeReading(
  known: Reading,
  reading: Reading & Pick<HealthSample, 'source'>,
): 'no news' | 'replaces' | 'goes on' {
  if (reading.revision <= known.revision) return 'no news';
  if (reading.source.sourceId !== ANDROID_PHONE_SOURCE_ID) return 'replaces';
  if (reading.startAt >= known.endAt) return 'goes on';
  const sawLess = reading.startAt > known.startAt && reading.value < known.value;
  return sawLess || reading.value === known.value ? 'no news' : 'replaces';
}

const sum = (samples: readonly HealthSample[]) =>
  samples.reduce((total, { value }) => total + value, 0);

/** Of one day: what both have counted, or what the fuller one has where they counted together. */
function ofBothMeters(recorded: HealthSample[], connected: HealthSample[]): HealthSample[] {
  const recordingBegan = recorded.map(({ startAt }) => startAt).sort()[0] ?? '';
  // Health Connect's records say that they last all day, but know only of the time until then.
  const readUntil =
    connected
      .map(({ receivedAt }) => receivedAt)
      .sort()
      .at(-1) ?? '';
  if (readUntil > recordingBegan) return sum(recorded) > sum(connected) ? recorded : connected;
  return [...connected.map((sample) => ({ ...sample, endAt: readUntil })), ...recorded];
}

/**
 * The phone's recorder and Health Connect count the same walk, so a day has the steps of the one that
 * the owner chose, and of the other only where the chosen one knows nothing. On the day on which the
 * chosen one began, both are heard: changing the source takes no steps away.
 */
export function selectAndroidDailySource(
  samples: readonly HealthSample[],
  choice: StepSourceId,
  timeZone: string,
): readonly HealthSample[] {
  const isRecorded = ({ source }: HealthSample) => source.sourceId === ANDROID_PHONE_SOURCE_ID;
  const isConnected = ({ source }: HealthSample) => source.sourceId === HEALTH_CONNECT_SOURCE_ID;
  const isChosen = choice === 'phone' ? isRecorded : isConnected;

  const { kept } = dedupeBySourceRecord(samples);
  const days = new Map<DateKey, HealthSample[]>();
  for (const sample of kept) {
    const date = dateKeyOf(new Date(sample.startAt), timeZone);
    days.set(date, [...(days.get(date) ?? []), sample]);
  }
  /** The recorder says from when on it counted; Health Connect only has days that it knows. */
  const beganOn = (date: DateKey, chosen: readonly HealthSample[]) =>
    choice === 'phone'
      ? chosen.every(({ startAt }) => new Date(startAt) > startOfZonedDay(date, timeZone))
      : !days.get(addDays(date, -1))?.some(isChosen);

  return [...days].flatMap(([date, day]) => {
    const [recorded, connected] = [day.filter(isRecorded), day.filter(isConnected)];
    if (recorded.length === 0 || connected.length === 0) return day;
    const chosen = day.filter(isChosen);
    const others = day.filter((sample) => !isRecorded(sample) && !isConnected(sample));
    const counted = beganOn(date, chosen) ? ofBothMeters(recorded, connected) : chosen;
    return [...others, ...counted];
  });
}
