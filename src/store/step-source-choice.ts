import type { HealthSample } from '@/steps/types';
import { type DateKey, dateKeyOf } from './days';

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
 * The phone's recorder and Health Connect count the same walk, so what both have counted is never
 * added: the day has the steps of the fuller one, whichever the owner reads now. Only what the
 * recorder counted after the last look into Health Connect comes on top. Changing the source takes
 * no steps away, and no day stands still because of it.
 */
export function mergeMeters(
  samples: readonly HealthSample[],
  timeZone: string,
): readonly HealthSample[] {
  const isOf = (id: string) => (sample: HealthSample) =>
    sample.source.sourceId === id && !sample.deletedAtSource;
  const [isRecorded, isConnected] = [isOf(ANDROID_PHONE_SOURCE_ID), isOf(HEALTH_CONNECT_SOURCE_ID)];
  if (!samples.some(isRecorded) || !samples.some(isConnected)) return samples;

  const days = new Map<DateKey, HealthSample[]>();
  for (const sample of samples) {
    const date = dateKeyOf(new Date(sample.startAt), timeZone);
    days.set(date, [...(days.get(date) ?? []), sample]);
  }
  return [...days.values()].flatMap((day) => {
    const [recorded, connected] = [day.filter(isRecorded), day.filter(isConnected)];
    if (recorded.length === 0 || connected.length === 0) return day;
    const others = day.filter((sample) => !isRecorded(sample) && !isConnected(sample));
    return [...others, ...ofBothMeters(recorded, connected)];
  });
}
