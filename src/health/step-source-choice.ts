import { dateKeyOf } from '@/store/days';
import type { AndroidStepSource } from '@/store/settings';
import { dedupeBySourceRecord } from './daily-steps';
import type { HealthSample } from './types';

export const ANDROID_PHONE_SOURCE_ID = 'ovra.android.recording';
export const HEALTH_CONNECT_SOURCE_ID = 'health-connect';

export function resolveAndroidStepSource(stored: unknown): AndroidStepSource {
  return stored === 'phone' ? 'phone' : 'health-connect';
}

/** Of the two that count the same steps, the chosen one counts on every day that it has. */
export function selectAndroidDailySource(
  samples: readonly HealthSample[],
  choice: AndroidStepSource,
  timeZone: string,
): HealthSample[] {
  const [preferred, other] =
    choice === 'phone'
      ? [ANDROID_PHONE_SOURCE_ID, HEALTH_CONNECT_SOURCE_ID]
      : [HEALTH_CONNECT_SOURCE_ID, ANDROID_PHONE_SOURCE_ID];
  const dayOf = ({ ownerId, startAt }: HealthSample) =>
    `${dateKeyOf(new Date(startAt), timeZone)} ${ownerId}`;

  const { kept } = dedupeBySourceRecord(samples);
  const covered = new Set(kept.filter(({ source }) => source.sourceId === preferred).map(dayOf));
  return kept.filter((sample) => sample.source.sourceId !== other || !covered.has(dayOf(sample)));
}
