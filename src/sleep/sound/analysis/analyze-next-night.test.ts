/*
 * Runs the analysis of finished nights against a store and files in memory, with a simulated
 * decoder in place of the phone's. `recordedNight` commits a night with its recordings, which puts
 * it in the queue; `processPendingNightFinalization` then takes it from there, and the tests look
 * at the stored night, its sounds and the files left over. Several tests replace one decoder call
 * to cancel, suspend or interrupt the work at that exact point. Clip numbers tell how often clips
 * were cut, since the counter goes on within a test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { audioClips } from '@/platform/audio-clips';
import type { AudioClips } from '@/platform/audio-clips/types';
import { application } from '@/platform/pretend-phone/app-state';
import {
  appendEpochs,
  saveInterruptedNightRecording,
  startNight,
  updateNightRecording,
} from '@/sleep/active-night/active-night';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import { getNight } from '@/sleep/get-nights';
import { getNightSounds } from '@/sleep/sound/sound-store';
import { commitFinishedNight } from '@/sleep/tonight/record/commit-finished-night';
import { MemoryStore } from '@/store/memory-store';
import { phoneFiles } from '@/testing/memory-files';
import { BEDTIME, laterNight, minute } from '@/testing/nights';
import { readings } from '@/testing/sounds';
import type { NightSoundEvent } from '../night-audio';
import { pruneNightRecordings } from '../pruning';
import { processPendingNightFinalization } from './analyze-next-night';
import { readPendingNightFinalization } from './finalization-queue';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));
vi.mock('@/platform/audio-clips', () => ({ audioClips: { load: vi.fn() } }));

const ownerId = 'dana';
const date = '2026-02-02';
const FIVE_MINUTES = 300_000;

/**
 * Its kind tells it apart from the snores in `loudness`. Where a recording can be read, the
 * analysis replaces it, as nothing is loud at 200 seconds; where it can't, it has to survive.
 */
const heardLive: NightSoundEvent = {
  kind: 'noise',
  startT: 200_000,
  endT: 201_000,
  peakDb: -40,
  confidence: 0.4,
};

/** Audible breathing, with three snores in the second minute. */
const loudness = (t: number) =>
  [70, 74, 78].some((second) => t >= second * 1000 && t <= second * 1000 + 1000)
    ? -20
    : -60 + 4 * Math.sin((2 * Math.PI * t) / 4000);

/**
 * The address of a clip by its number, so that a test can tell a clip of the first analysis from
 * one that was cut again later.
 */
const clip = (index: number) =>
  `file:///phone/documents/ovra-night-clips/${String(index).repeat(36)}.m4a`;

let clipCount = 0;
/**
 * Times go in as milliseconds, and readings come back as one flat list of alternating times and
 * decibels. An address with "broken" in it gives no readings but still has a length and can be
 * cut.
 */
const phone: AudioClips = {
  durationAsync: async () => FIVE_MINUTES,
  meterAsync: async (address, from, to) =>
    address.includes('broken')
      ? []
      : readings(from / 1000, to / 1000, loudness).flatMap(({ t, db }) => [t, db]),
  extractAsync: async (_, starts) => starts.map(() => phoneFiles.put(clip(clipCount++))),
};

// Tests replace the decoder and cut clips, so both the decoder and the numbering start anew each
// time.
beforeEach(() => {
  clipCount = 0;
  phoneFiles.clear();
  vi.mocked(audioClips.load).mockResolvedValue(phone);
});

/** Stores a night with recordings of five minutes that begin an hour apart. */
async function recordedNight(store: MemoryStore, names: string[], begin = 0) {
  const name = { ownerId, startedAt: minute(begin) };
  await startNight(store, { ...name, alarm: DEFAULT_SLEEP_ALARM });
  await appendEpochs(store, name, laterNight(begin, 300));
  for (const [index, file] of names.entries()) {
    const began = minute(begin + 60 * index);
    const uri = phoneFiles.put(`file:///phone/cache/Audio/${file}.m4a`);
    await updateNightRecording(store, name, { uri, startedAt: began });
    // Without a duration the analysis has to ask the decoder for the length of the file.
    const end = { uri, startedAt: began, durationMs: null, events: [heardLive] };
    await saveInterruptedNightRecording(store, name, end);
  }
  const finish = { ...name, finishedAt: minute(begin + 300), timeZone: 'Asia/Jerusalem' };
  return commitFinishedNight(store, finish);
}

test('adds the analysis to the night, and keeps live sounds of unreadable recordings', async () => {
  const store = new MemoryStore();
  await recordedNight(store, ['whole', 'broken']);
  // One live sound for each recording, before anything is analyzed.
  expect(await getNightSounds(store, ownerId, date)).toHaveLength(2);

  await processPendingNightFinalization(store, ownerId);
  expect(await readPendingNightFinalization(store, ownerId)).toBeNull();

  const stored = await getNight(store, ownerId, date);
  // The broken recording adds its five minutes to the known ten, but no analyzed range, hence
  // "partial".
  expect(stored?.audioAnalysis).toEqual({
    status: 'partial',
    analyzedRanges: [{ startT: BEDTIME, endT: BEDTIME + FIVE_MINUTES }],
    totalKnownMinutes: 10,
  });
  expect(stored?.acousticRhythmWindows?.[0]).toMatchObject({
    startT: BEDTIME,
    cyclesPerMinute: expect.closeTo(15),
  });
  const sounds = await getNightSounds(store, ownerId, date);
  // The snores at 70, 74 and 78 seconds fall in the same minute, and only the first has a clip.
  // The live noise of the broken recording gets one too, so cutting does not depend on the
  // readings.
  expect(sounds).toMatchObject([
    {
      kind: 'snore',
      startAt: new Date(BEDTIME + 70_000).toISOString(),
      durationSeconds: 1,
      clipPath: clip(0),
    },
    { kind: 'snore', clipPath: null },
    { kind: 'snore', clipPath: null },
    { kind: 'noise', startAt: new Date(minute(60) + 200_000).toISOString(), clipPath: clip(1) },
  ]);
  expect(await store.all('sleep_recording')).toMatchObject([
    { startedAt: new Date(BEDTIME).toISOString(), endedAt: new Date(minute(5)).toISOString() },
    { startedAt: new Date(minute(60)).toISOString() },
  ]);
});

/** Runs `work` in the middle of the analysis. */
const duringAnalysis = (work: () => Promise<unknown>) =>
  vi.mocked(audioClips.load).mockResolvedValue({
    ...phone,
    async extractAsync(address, starts, ends) {
      // Clips are written after `work` is done, so a test also sees whether those of a discarded
      // analysis are removed.
      await work();
      return phone.extractAsync(address, starts, ends);
    },
  });

const clipsLeft = () => phoneFiles.addresses().filter((address) => address.includes('clips'));

test('discards the analysis of a night that was replaced meanwhile', async () => {
  const store = new MemoryStore();
  await recordedNight(store, ['first']);
  // The new night begins ten minutes after the end of the first and takes over its date. It has no
  // recordings and adds no job, so nothing is pending.
  duringAnalysis(() => recordedNight(store, [], 310));
  const replaced = { date, completed: false, pending: false };
  expect(await processPendingNightFinalization(store, ownerId)).toEqual(replaced);
  expect(await getNight(store, ownerId, date)).toMatchObject({ revision: 2 });
  expect(await getNightSounds(store, ownerId, date)).toEqual([]);
  expect(clipsLeft()).toEqual([]);
});

test('continues a shared run while one caller wants it, and keeps the job of a cancelled one', async () => {
  const store = new MemoryStore();
  await recordedNight(store, ['first']);
  const [first, second] = [new AbortController(), new AbortController()];
  // Both calls are made before the run can get any further, so the second joins the run of the
  // first.
  const results = [first, second].map(({ signal }) =>
    processPendingNightFinalization(store, ownerId, signal),
  );
  // One caller is left, so the run goes on. The first caller still gets its outcome, which is a
  // rejection only because the second aborts as well.
  first.abort();
  duringAnalysis(async () => second.abort());
  for (const result of results) await expect(result).rejects.toThrow('aborted');
  expect(clipsLeft()).toEqual([]);

  vi.mocked(audioClips.load).mockResolvedValue(phone);
  const completed = { date, completed: true, pending: false };
  expect(await processPendingNightFinalization(store, ownerId)).toEqual(completed);
  // The cancelled run had cut clip 0, which was deleted; its job stayed in the queue, and the new
  // run cut clip 1.
  expect(clipsLeft()).toEqual([clip(1)]);
  expect(await processPendingNightFinalization(store, ownerId)).toBeNull();
});

/** Leaves the application for ten minutes. On return, timers fire before suspended work can go on. */
async function visitAnotherApplication() {
  application.leave();
  // Moves the clock without firing timers. They fire below, once the application is open again.
  vi.setSystemTime(Date.now() + 600_000);
  application.open();
  await vi.runOnlyPendingTimersAsync();
}

test.each(['durationAsync', 'meterAsync', 'extractAsync'] as const)(
  'finishes an analysis that the phone suspends several times during %s',
  async (call) => {
    // The clock also follows real time, so timers outside the visits still fire.
    vi.useFakeTimers({ shouldAdvanceTime: true });
    const store = new MemoryStore();
    await recordedNight(store, ['first', 'second']);
    // The `never` parameters let one wrapper stand in for all three calls, whose later arguments
    // differ.
    const suspended = async (...question: [string, never, never]) => {
      for (let visit = 0; visit < 5; visit += 1) await visitAnotherApplication();
      return phone[call](...question);
    };
    vi.mocked(audioClips.load).mockResolvedValue({ ...phone, [call]: suspended });

    const completed = { date, completed: true, pending: false };
    expect(await processPendingNightFinalization(store, ownerId)).toEqual(completed);
    expect((await getNight(store, ownerId, date))?.audioAnalysis?.status).toBe('complete');
    // Numbers 0 and 1 show that nothing was cut twice: the analysis was complete in spite of the
    // visits and was not repeated.
    expect(clipsLeft()).toEqual([clip(0), clip(1)]);
  },
);

/** Analyzes a night in processes that end after a number of half hours. Returns what is left of it. */
async function analyzeInVisits(halfHours: number) {
  const store = new MemoryStore();
  // Needed here because one test calls this twice, while `beforeEach` runs once.
  phoneFiles.clear();
  clipCount = 0;
  await recordedNight(store, ['first', 'second']);
  let visits = 0;
  let isOver = false;
  // The limit ends the loop if an analysis makes no progress from visit to visit.
  while (!isOver && visits < 20) {
    visits += 1;
    const closed = Promise.withResolvers<false>();
    // Each call of `meterAsync` uses up one half hour. The call after the last one closes the
    // application.
    let left = halfHours;
    vi.mocked(audioClips.load).mockResolvedValue({
      ...phone,
      // 60 minutes for the first recording and 200 for the second.
      durationAsync: async (address) => FIVE_MINUTES * (address.includes('first') ? 12 : 40),
      async meterAsync(...part) {
        left -= 1;
        if (left >= 0) return phone.meterAsync(...part);
        closed.resolve(false);
        // Never settles, like work in a process that is gone: the analysis neither fails nor
        // cleans up.
        return new Promise(() => {});
      },
    });
    // A fresh import has an empty `runs` map. With the old module the next call would join the run
    // that hangs forever.
    vi.resetModules();
    const { processPendingNightFinalization: analyze } = await import('./analyze-next-night');
    isOver = await Promise.race([analyze(store, ownerId).then(() => true), closed.promise]);
  }
  const night = await getNight(store, ownerId, date);
  const sounds = await getNightSounds(store, ownerId, date);
  // Clip addresses become a flag and ids are left out, because clips may be cut again in a later
  // visit and get other numbers.
  return {
    visits,
    audio: night?.audioAnalysis,
    breathing: night?.acousticRhythmWindows,
    sounds: sounds.map(({ id: _, clipPath, ...sound }) => ({ ...sound, hasClip: !!clipPath })),
    recordings: phoneFiles.addresses().filter((address) => address.includes('Audio')),
  };
}

test('gives the same result when the application is closed after every half hour', async () => {
  const whole = await analyzeInVisits(10);
  expect(whole).toMatchObject({ visits: 1, audio: { status: 'complete' } });
  expect(whole.recordings).toHaveLength(2);
  // 60 minutes take two parts and 200 minutes take seven. At one part per visit that makes nine,
  // while the ten allowed above suffice for a single visit.
  expect(await analyzeInVisits(1)).toEqual({ ...whole, visits: 9 });
});

test('keeps nothing of a recording that is deleted while it is decoded', async () => {
  const store = new MemoryStore();
  await recordedNight(store, ['deleted']);
  const record = new AbortController();
  vi.mocked(audioClips.load).mockResolvedValue({
    ...phone,
    async meterAsync(...part) {
      record.abort();
      // Removes everything at this moment, so any file found at the end was written after the
      // deletion.
      phoneFiles.clear();
      return phone.meterAsync(...part);
    },
  });
  const analysis = processPendingNightFinalization(store, ownerId, record.signal);
  await expect(analysis).rejects.toThrow('aborted');
  expect(phoneFiles.addresses()).toEqual([]);
});

test('cuts no clips from the day when the recording went on after the night', async () => {
  const store = new MemoryStore();
  await recordedNight(store, ['long']);
  // One second of sound every twenty minutes: 15 times within the night of 300 minutes, and as
  // often again in the rest of the recording.
  const everyTwentyMinutes = (t: number) => (t % 1_200_000 < 1000 ? -20 : -60);
  vi.mocked(audioClips.load).mockResolvedValue({
    ...phone,
    durationAsync: async () => 2 * 300 * 60_000,
    meterAsync: async (_, from, to) =>
      readings(from / 1000, to / 1000, everyTwentyMinutes).flatMap(({ t, db }) => [t, db]),
  });
  await processPendingNightFinalization(store, ownerId);
  const sounds = await getNightSounds(store, ownerId, date);
  expect(sounds.length).toBeGreaterThan(10);
  // Equal lists mean that each sound has its clip and that no clip exists without a sound.
  expect(sounds.map(({ clipPath }) => clipPath)).toEqual(clipsLeft());
});

test('waits while the phone still decodes for a cancelled analysis', async () => {
  const store = new MemoryStore();
  await recordedNight(store, ['whole']);
  const decoded = Promise.withResolvers<void>();
  const work = new AbortController();
  // Only the first decoding is held up. It cancels its own analysis and then stays busy until
  // `decoded` resolves.
  const meterAsync = vi.fn(phone.meterAsync).mockImplementationOnce(async (...part) => {
    work.abort();
    await decoded.promise;
    return phone.meterAsync(...part);
  });
  vi.mocked(audioClips.load).mockResolvedValue({ ...phone, meterAsync });
  const cancelled = processPendingNightFinalization(store, ownerId, work.signal);
  await vi.waitUntil(() => work.signal.aborted);

  // Starts a run of its own, since the one in `runs` is already aborted and can't be joined.
  const repeated = processPendingNightFinalization(store, ownerId);
  // Until then the decoder is still busy with the cancelled work, and the repeated analysis must
  // nevertheless end up complete.
  setTimeout(decoded.resolve, 50);
  await expect(cancelled).rejects.toThrow('aborted');
  expect(await repeated).toMatchObject({ completed: true });
  expect((await getNight(store, ownerId, date))?.audioAnalysis?.status).toBe('complete');
});

test('repeats an interrupted analysis once', async () => {
  const store = new MemoryStore();
  await recordedNight(store, ['whole', 'broken']);
  // Leaving the application is what allows a repetition; the error alone would just leave the
  // recording incomplete.
  const interrupt = async () => {
    application.leave();
    application.open();
    throw new Error('interrupted');
  };
  // Fails once, so the repetition can read the first recording. The broken one keeps the result
  // partial, which must not cause a third attempt.
  const meterAsync = vi.fn(phone.meterAsync).mockImplementationOnce(interrupt);
  vi.mocked(audioClips.load).mockResolvedValue({ ...phone, meterAsync });

  expect(await processPendingNightFinalization(store, ownerId)).toMatchObject({ completed: true });
  const analyzedRanges = [{ startT: BEDTIME, endT: BEDTIME + FIVE_MINUTES }];
  expect(await getNight(store, ownerId, date)).toMatchObject({ audioAnalysis: { analyzedRanges } });
  // One clip per recording: those of the interrupted attempt were deleted before the repetition.
  expect(clipsLeft()).toHaveLength(2);
});

test('keeps the recording of a forgotten night that ends while old ones are deleted', async () => {
  const store = new MemoryStore();
  // Holds up only the first query, until a whole night has been recorded and committed. The calls
  // inside reach the real `all`.
  vi.spyOn(store, 'all').mockImplementationOnce(async (...query) => {
    await recordedNight(store, ['forgotten']);
    return store.all(...query);
  });
  await pruneNightRecordings(store, ownerId, new Date(minute(2 * 1440)));
  expect(phoneFiles.addresses()).toHaveLength(1);
});

test('keeps recordings that wait for three days and within the size limit, and their live sounds', async () => {
  const store = new MemoryStore();
  vi.mocked(audioClips.load).mockResolvedValue({
    ...phone,
    async meterAsync(address, ...part) {
      // The analysis has to cope with the error of a file that pruning has removed.
      if (!phoneFiles.addresses().includes(address)) throw new Error('This file is gone');
      return phone.meterAsync(address, ...part);
    },
  });
  // The end of the night that began on that day.
  const morning = (day: number) => new Date(minute(day * 1440 + 300));
  const filesOn = async (day: number) => {
    await pruneNightRecordings(store, ownerId, morning(day));
    return phoneFiles.addresses().map((address) => address.replace(/^.*\/|\..*$/g, ''));
  };
  for (let day = 0; day < 5; day += 1) {
    await recordedNight(store, [`night${day}`], day * 1440);
    // Puts the same address again, now with a size of 60 MB, so that the size limit matters.
    phoneFiles.put(`file:///phone/cache/Audio/night${day}.m4a`, 60_000_000);
    await filesOn(day);
  }
  // Night 2 ended three days before this morning and is gone; a day later the same happens to
  // night 3.
  expect(await filesOn(5)).toEqual(['night3', 'night4']);
  expect(await filesOn(6)).toEqual(['night4']);

  // Empties the queue: the result is null once no job is left.
  while (await processPendingNightFinalization(store, ownerId));
  // Nights 0 to 3 have lost their files and keep one live noise each. Night 4 can still be read,
  // so three snores replace its noise.
  expect(await store.count('night_sound', { kind: 'noise' })).toBe(4);
  expect(await store.count('night_sound', { kind: 'snore' })).toBe(3);
  // Its age did not change, but its recording no longer waits for analysis.
  expect(await filesOn(6)).not.toContain('night4');
});
