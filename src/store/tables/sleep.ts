import { integer, json, type RowOf, real, table, text } from '../table';

/** A logged night of sleep; one row per owner, day and source. */
export const sleepEntry = table('sleep_entry', {
  id: text,
  ownerId: text,
  date: text,
  inBedAt: text.orNull,
  estimatedAsleepAt: text.orNull,
  wokeAt: text.orNull,
  awakenings: integer.orNull,
  morningFeel: text.orNull,
  source: text,
  sourceId: text.orNull,
  durationMinutes: integer.orNull,
  revision: integer,
  createdAt: text,
}).uniqueIndex('uq_sleep_owner_date_source', 'ownerId', 'date', 'source');
export type SleepEntryRow = RowOf<typeof sleepEntry>;

/** One measured night; one row per owner and day. */
export const sleepNight = table('sleep_night', {
  id: text,
  ownerId: text,
  date: text,
  inBedAt: text,
  asleepAt: text.orNull,
  wokeAt: text.orNull,
  timeInBedMinutes: integer,
  asleepMinutes: integer,
  sleepLatencyMinutes: integer.orNull,
  awakenings: integer,
  awakeAfterOnsetMinutes: integer,
  efficiencyPercent: integer.orNull,
  minutesLight: integer,
  minutesDeep: integer,
  minutesRem: integer,
  minutesAwake: integer,
  cycleCount: integer,
  epochs: json<unknown>(),
  cycles: json<unknown>(),
  acousticRhythmWindows: json<unknown>(),
  audioAnalysis: json<unknown>(),
  source: text,
  timezone: text,
  createdAt: text,
  updatedAt: text,
  revision: integer,
})
  .index('idx_sleep_night_owner_date', 'ownerId', 'date')
  .uniqueIndex('uq_sleep_night_owner_date', 'ownerId', 'date');
export type SleepNightRow = RowOf<typeof sleepNight>;

/** One sound event of a night, with its clip. */
export const nightSound = table('night_sound', {
  id: text,
  ownerId: text,
  date: text,
  kind: text,
  startAt: text,
  endAt: text,
  durationSeconds: integer,
  peakDb: real,
  confidence: real,
  clipPath: text.orNull,
  expiresAt: text,
  createdAt: text,
})
  .index('idx_night_sound_owner_date', 'ownerId', 'date')
  .index('idx_night_sound_expires', 'expiresAt')
  // Every start looks for the few sounds that still have a clip, among those of years.
  .index('idx_night_sound_clip', 'clipPath');
export type NightSoundRow = RowOf<typeof nightSound>;

/** One audio recording segment of a night. */
export const sleepRecording = table('sleep_recording', {
  id: text,
  ownerId: text,
  date: text,
  uri: text,
  startedAt: text,
  endedAt: text,
  expiresAt: text,
  createdAt: text,
})
  .index('idx_sleep_recording_owner_date', 'ownerId', 'date')
  .index('idx_sleep_recording_expires', 'expiresAt');
export type SleepRecordingRow = RowOf<typeof sleepRecording>;
