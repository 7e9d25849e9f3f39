/*
 * Checks how long stored recordings, clips and their files are kept, and which of them pruning
 * removes. The first group of tests runs against every store backend, the last two once each. Rows
 * are written with instants relative to one fixed morning, files are put into the phone's memory,
 * and the same functions are then called with later and later times. Pruning has to keep rows and
 * files in step, so most tests look at both.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { HOUR_MS } from '@/platform/time-units';
import { MemoryStore } from '@/store/memory-store';
import { phoneFiles } from '@/testing/memory-files';
import { emptyStore, stores, type TestStore } from '@/testing/stores';
import { startNight, updateNightRecording } from '../active-night/active-night';
import { DEFAULT_SLEEP_ALARM } from '../alarm/sleep-alarms';
import {
  expireNightRecordings,
  getLatestNightRecording,
  getNightRecording,
  getNightRecordingDates,
  getNightRecordings,
  recordingsChange,
  removeReplacedNightRecordings,
  saveNightRecording,
  saveNightRecordingSegment,
} from './night-recordings';
import { pruneNightRecordings } from './pruning';
import { loudnessAddress } from './recording-files';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));

beforeEach(phoneFiles.clear);

const ownerId = 'dana';
const date = '2026-02-02';
const morning = new Date('2026-02-02T05:00:00Z');
const hoursLater = (hours: number) => new Date(morning.getTime() + hours * HOUR_MS);

const recorded = (name: string) => `file:///phone/cache/Audio/${name}.m4a`;
const clipped = (name: string) => `file:///phone/documents/ovra-night-clips/${name}.m4a`;

/** A recording of one hour that begins `hoursBefore` the morning. */
const recording = (name: string, hoursBefore: number) => ({
  uri: recorded(name),
  startedAt: morning.getTime() - hoursBefore * HOUR_MS,
  durationMs: HOUR_MS,
});

/**
 * The finish time tells saves of one date apart: a later one supersedes the recordings of an
 * earlier one, while saves with the same time add up. The pruning tests rely on this to build a
 * night from several calls.
 */
const save = (store: TestStore, finished: Date, ...recordings: ReturnType<typeof recording>[]) =>
  store.change([recordingsChange({ ownerId, date, finishedAt: finished.getTime() }, recordings)]);

describe.each(stores)('recordings in the $backend store', ({ emptyStore }) => {
  // Strips the folder and the extension, so that a file address becomes the short name it was made
  // from.
  const namesAt = async (store: TestStore, now: Date) =>
    (await getNightRecordings(store, ownerId, date, now)).map(({ uri }) =>
      uri.replace(/^.*\/|\..*$/g, ''),
    );

  test('lists the recordings of the latest save for a date, for 24 hours', async () => {
    const store = await emptyStore();
    await save(store, hoursLater(-1), recording('nap', 2));
    await save(store, morning, recording('second', 4), recording('first', 7));

    expect(await namesAt(store, morning)).toEqual(['first', 'second']);
    // Expiry includes its own instant: at exactly 24 hours the recordings are gone, at 23 they are
    // still listed.
    expect(await namesAt(store, hoursLater(24))).toEqual([]);
    const datesAt = (now: Date) => getNightRecordingDates(store, ownerId, date, date, now);
    expect(await datesAt(hoursLater(23))).toEqual([date]);
    expect(await datesAt(hoursLater(24))).toEqual([]);
  });

  test('replaces a recording that is saved again, and cuts it at the end of the night', async () => {
    const store = await emptyStore();
    // It begins half an hour before the morning but lasts an hour, so the stored end is cut to the
    // morning. Both saves have the same start, which is part of the id, so the second overwrites
    // the first and one row remains.
    const last = recording('last', 0.5);
    await save(store, morning, { ...last, uri: recorded('before') });
    await save(store, morning, last);
    expect(await store.all('sleep_recording')).toMatchObject([
      {
        id: `nseg_dana_2026-02-02_${last.startedAt}`,
        uri: last.uri,
        endedAt: morning.toISOString(),
      },
    ]);
  });

  test('returns the replaced file when saving, and deletes files when removing', async () => {
    const store = await emptyStore();
    const at = (hours: number) => hoursLater(hours).getTime();
    const whole = { ownerId, date, uri: recorded('a'), startedAt: at(-8), endedAt: at(-7) };
    expect(await saveNightRecording(store, whole, morning)).toBeNull();
    const better = { ...whole, uri: recorded('b') };
    expect(await saveNightRecording(store, better, morning)).toBe(recorded('a'));
    // Both segments refer to the same file as the recording of the whole night, so three rows now
    // share it.
    const segments = [-6, -4].map((hour) => ({ ...better, startedAt: at(hour), endedAt: at(-3) }));
    for (const segment of segments) await saveNightRecordingSegment(store, segment, morning);
    expect(await getLatestNightRecording(store, ownerId, '2026-01-01', morning)).toMatchObject({
      id: 'nrec_dana_2026-02-02',
    });

    const deleteFile = vi.fn(async () => true);
    const replaced = (...kept: number[]) =>
      removeReplacedNightRecordings(store, ownerId, date, kept, deleteFile);
    // The kept recording refers to the same file.
    expect(await replaced(at(-4))).toEqual([recorded('b'), recorded('b')]);
    expect(deleteFile).not.toHaveBeenCalled();
    expect(await expireNightRecordings(store, ownerId, hoursLater(23), deleteFile)).toEqual([]);
    expect(await expireNightRecordings(store, ownerId, hoursLater(24), deleteFile)).toHaveLength(1);
    expect(await getNightRecording(store, ownerId, date, morning)).toBeNull();
  });

  test('keeps the newest recordings within the size limit when pruning', async () => {
    const store = await emptyStore();
    // Sizes are counted from the newest recording back. 90 and 80 million together exceed the
    // limit, while 90 and 70 million fit, so a recording that is too large is skipped without
    // giving up the older, smaller one. An empty file is not worth keeping.
    const sizes = { newest: 90_000_000, tooLarge: 80_000_000, small: 70_000_000, empty: 0 };
    for (const [index, [name, size]] of Object.entries(sizes).entries()) {
      phoneFiles.put(recorded(name), size);
      await save(store, morning, recording(name, index + 1));
    }
    await save(store, morning, recording('gone', 8));
    // An address outside the recordings folder must never be deleted, even if a row names it. Its
    // row outlives the 24 hours too.
    const foreign = { ...recording('foreign', 9), uri: 'file:///phone/documents/ovra.db' };
    await save(store, morning, foreign);

    const deleted = await pruneNightRecordings(store, ownerId, morning);
    expect(deleted).toEqual(['tooLarge', 'empty', 'gone'].map(recorded));
    expect(phoneFiles.addresses()).toEqual([recorded('newest'), recorded('small')]);
    expect(await namesAt(store, morning)).toEqual(['ovra', 'small', 'newest']);

    await pruneNightRecordings(store, ownerId, hoursLater(24));
    expect((await store.all('sleep_recording')).map(({ uri }) => uri)).toEqual([foreign.uri]);
  });

  test('assumes the largest size for a recording whose size cannot be read', async () => {
    const store = await emptyStore();
    for (const name of ['newer', 'older']) {
      phoneFiles.lock(phoneFiles.put(recorded(name)));
      await save(store, morning, recording(name, name === 'newer' ? 1 : 2));
    }
    // The test above shows that 60 million would fit beside a recording of 90 million. This one
    // has to go only because the unreadable sizes before it count in full.
    phoneFiles.put(recorded('oldest'), 60_000_000);
    await save(store, morning, recording('oldest', 3));

    // The locked older one cannot be deleted, so that its size still counts.
    expect(await pruneNightRecordings(store, ownerId, morning)).toEqual([recorded('oldest')]);
  });

  test('deletes expired clips, and keeps their sounds', async () => {
    const store = await emptyStore();
    const sounds = [
      { id: 'old', clipPath: clipped('old'), expiresAt: morning.toISOString() },
      { id: 'locked', clipPath: clipped('locked'), expiresAt: morning.toISOString() },
      { id: 'new', clipPath: clipped('new'), expiresAt: hoursLater(1).toISOString() },
    ].map((sound) => ({ ...sound, ownerId, date, kind: 'snore' }));
    await store.upsertMany('night_sound', sounds);
    for (const { clipPath } of sounds) phoneFiles.put(clipPath);
    phoneFiles.lock(clipped('locked'));

    expect(await pruneNightRecordings(store, ownerId, morning)).toEqual([clipped('old')]);
    // A clip that could not be deleted keeps its path, so that a later pruning can still find the
    // file. The deleted one loses only its path, and the sound itself remains.
    expect(await store.all('night_sound', { orderBy: { column: 'id' } })).toMatchObject([
      { id: 'locked', clipPath: clipped('locked') },
      { id: 'new', clipPath: clipped('new') },
      { id: 'old', kind: 'snore', clipPath: null },
    ]);
  });

  test('deletes expired audio of owners who signed out', async () => {
    const store = await emptyStore();
    await save(store, morning, recording('night', 7));
    phoneFiles.put(recorded('night'));
    phoneFiles.put(clipped('snore'));
    const sound = { id: 'snore', ownerId, date, clipPath: clipped('snore') };
    await store.upsert('night_sound', { ...sound, expiresAt: hoursLater(24).toISOString() });

    // Pruning for one owner also removes what has expired for another, but the returned list does
    // not mention those files.
    expect(await pruneNightRecordings(store, 'omer', hoursLater(23))).toEqual([]);
    expect(phoneFiles.addresses()).toHaveLength(2);
    expect(await pruneNightRecordings(store, 'omer', hoursLater(24))).toEqual([]);
    expect(phoneFiles.addresses()).toEqual([]);
  });
});

test('deletes recordings without a stored night and clips without a sound after 24 hours', async () => {
  const store = await emptyStore();
  // This night is finished two hours after the morning, so its recording expires at hour 26, while
  // files without any row are judged by their own date and go at hour 24.
  await save(store, hoursLater(2), recording('kept', 7));
  const expiresAt = hoursLater(48).toISOString();
  const sound = { id: 'snore', ownerId: 'noa', clipPath: clipped('noas'), expiresAt };
  await store.upsert('night_sound', sound);
  const startedAt = morning.getTime();
  await startNight(store, { ownerId, startedAt, alarm: DEFAULT_SLEEP_ALARM });
  // A night that is still active protects its recording although no recording row exists for it
  // yet.
  const unfinished = { uri: recorded('unfinished'), startedAt };
  await updateNightRecording(store, { ownerId, startedAt }, unfinished);
  const loudness = loudnessAddress(recorded('kept'), 1_800_000);
  const kept = [recorded('kept'), loudness, unfinished.uri, clipped('noas')];
  const others = [recorded('forgotten'), loudnessAddress(recorded('forgotten'), 0)];
  for (const address of [...kept, ...others, clipped('left-behind')]) {
    phoneFiles.put(address, 1, morning);
  }
  await pruneNightRecordings(store, ownerId, hoursLater(23));
  expect(phoneFiles.addresses()).toHaveLength(7);
  await pruneNightRecordings(store, ownerId, hoursLater(24));
  expect(phoneFiles.addresses()).toEqual(kept);
  // By now the recording has expired and taken its loudness file along, and the other owner's clip
  // ended at hour 48. The file of the unfinished night is kept until hour 72.
  await pruneNightRecordings(store, ownerId, hoursLater(71));
  expect(phoneFiles.addresses()).toEqual([unfinished.uri]);
  await pruneNightRecordings(store, ownerId, hoursLater(72));
  expect(phoneFiles.addresses()).toEqual([]);
});

test('keeps the files of a database that does not open', async () => {
  // This store is empty because the real database did not open, so a missing sound does not prove
  // that the clip is unused. Even after 48 hours the clip must stay, unlike the one left behind in
  // the test above.
  const replacement = new MemoryStore();
  phoneFiles.put(clipped('snore'), 1, morning);
  await pruneNightRecordings(replacement, ownerId, hoursLater(48));
  expect(phoneFiles.addresses()).toEqual([clipped('snore')]);
});
