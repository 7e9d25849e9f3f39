import type { StepSourceId } from '@/steps/sources/step-sources';
import type { HealthSample } from '@/steps/types';
import { dedupeBySourceRecord } from './daily-steps';
import { dateKeyOf } from './days';

export const ANDROID_PHONE_SOURCE_ID = 'ovra.android.recording';
export const HEALTH_CONNECT_SOURCE_ID = 'health-connect';

/**
 * The phone's recorder and Health Connect count the same steps: on a day with samples of the chosen
 * source, those of the other one do not count.
 */
export function selectAndroidDailySource(
  samples: readonly HealthSample[],
  choice: StepSourceId,
  timeZone: string,
): HealthSample[] {
  const sources = [ANDROID_PHONE_SOURCE_ID, HEALTH_CONNECT_SOURCE_ID];
  const [chosen, other] = choice === 'phone' ? sources : sources.reverse();
  const { kept } = dedupeBySourceRecord(samples);
  const dayOf = ({ startAt }: HealthSample) => dateKeyOf(new Date(startAt), timeZone);
  const days = new Set(kept.filter(({ source }) => source.sourceId === chosen).map(dayOf));
  return kept.filter((sample) => sample.source.sourceId !== other || !days.has(dayOf(sample)));
}
