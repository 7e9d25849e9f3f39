import type { StepSourceId } from '@/steps/sources/step-sources';
import type { HealthSample } from '@/steps/types';
import { dedupeBySourceRecord } from './daily-steps';
import { addDays, type DateKey, dateKeyOf, startOfZonedDay } from './days';

export const ANDROID_PHONE_SOURCE_ID = 'ovra.android.recording';
export const HEALTH_CONNECT_SOURCE_ID = 'health-connect';

type Reading = Pick<HealthSample, 'startAt' | 'endAt' | 'value' | 'revision'>;

/**
 * How to import a new reading of a stored record. The phone's recorder restarts at 0 when it was
 * reset, and drops hours that are ten days old: in both cases steps that were counted are kept. A
 * lower count replaces the stored one only if it covers the same time.
 */
export function chooseImport(
  known: Reading,
  reading: Reading & Pick<HealthSample, 'source'>,
): 'skip' | 'replace' | 'append' {
  if (reading.revision <= known.revision) return 'skip';
  if (reading.source.sourceId !== ANDROID_PHONE_SOURCE_ID) return 'replace';
  if (reading.startAt >= known.endAt) return 'append';
  const isPartial = reading.startAt > known.startAt && reading.value < known.value;
  return isPartial || reading.value === known.value ? 'skip' : 'replace';
}

const sum = (samples: readonly HealthSample[]) =>
  samples.reduce((total, { value }) => total + value, 0);

/**
 * One day's samples of both sources: added up if they follow each other, else those of the larger
 * total.
 */
function combineSources(recorded: HealthSample[], connected: HealthSample[]): HealthSample[] {
  const recordingBegan = recorded.map(({ startAt }) => startAt).sort()[0] ?? '';
  // Health Connect's records span the whole day, but cover only the time until they were read.
  const readUntil =
    connected
      .map(({ receivedAt }) => receivedAt)
      .sort()
      .at(-1) ?? '';
  if (readUntil > recordingBegan) return sum(recorded) > sum(connected) ? recorded : connected;
  return [...connected.map((sample) => ({ ...sample, endAt: readUntil })), ...recorded];
}

/**
 * The phone's recorder and Health Connect count the same steps, so a day uses the chosen source,
 * and the other one only if the chosen one has no data. On the day on which the chosen source
 * started, both are used, so that switching does not lose steps.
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
  /** The recorder's samples have a start time; of Health Connect, only the first day is known. */
  const startedOn = (date: DateKey, chosen: readonly HealthSample[]) =>
    choice === 'phone'
      ? chosen.every(({ startAt }) => new Date(startAt) > startOfZonedDay(date, timeZone))
      : !days.get(addDays(date, -1))?.some(isChosen);

  return [...days].flatMap(([date, day]) => {
    const [recorded, connected] = [day.filter(isRecorded), day.filter(isConnected)];
    if (recorded.length === 0 || connected.length === 0) return day;
    const chosen = day.filter(isChosen);
    const others = day.filter((sample) => !isRecorded(sample) && !isConnected(sample));
    const counted = startedOn(date, chosen) ? combineSources(recorded, connected) : chosen;
    return [...others, ...counted];
  });
}
