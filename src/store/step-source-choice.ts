import type { HealthSample } from '@/steps/types';
import { dateKeyOf } from './days';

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

/**
 * The phone's recorder and Health Connect count the same walk, so a day is never the sum of both. It
 * has what the fuller of them counted, whichever the owner reads now: changing the source takes no
 * steps away, neither from today nor from the days before.
 */
export function keepFullerMeter(
  samples: readonly HealthSample[],
  timeZone: string,
): readonly HealthSample[] {
  const meters = new Set(samples.map(({ source }) => source.sourceId));
  if (!meters.has(ANDROID_PHONE_SOURCE_ID) || !meters.has(HEALTH_CONNECT_SOURCE_ID)) {
    return samples;
  }
  const dated = samples.map((sample) => ({
    sample,
    date: dateKeyOf(new Date(sample.startAt), timeZone),
  }));
  const totals = new Map<string, number>();
  for (const { sample, date } of dated) {
    const meter = `${date} ${sample.source.sourceId}`;
    if (!sample.deletedAtSource) totals.set(meter, (totals.get(meter) ?? 0) + sample.value);
  }
  const isFuller = (date: string) =>
    (totals.get(`${date} ${ANDROID_PHONE_SOURCE_ID}`) ?? -1) >
    (totals.get(`${date} ${HEALTH_CONNECT_SOURCE_ID}`) ?? -1);

  return dated
    .filter(({ sample: { source }, date }) => {
      if (source.sourceId === ANDROID_PHONE_SOURCE_ID) return isFuller(date);
      return source.sourceId !== HEALTH_CONNECT_SOURCE_ID || !isFuller(date);
    })
    .map(({ sample }) => sample);
}
