import { appState } from '@/platform/app-state';
import { createLatestTask } from '@/platform/latest-task';
import { recorder } from '@/platform/recorder';
import type { Recording } from '@/platform/recorder/types';
import { runtimePermissions } from '@/platform/runtime-permissions';
import type { Store } from '@/store/types';
import {
  appendSoundEvents,
  getActiveNight,
  saveInterruptedNightRecording,
  updateNightRecording,
} from '../tonight/record/active-night';
import type { NightRef } from '../tonight/record/active-night-record';
import { soundsByMinute } from './analysis/sounds-by-minute';
import { LiveSounds } from './live-sounds';
import { deleteNightRecordingFile } from './recording-files';
import { NIGHT_RECORDING_OPTIONS } from './recording-format';

const SAVING_MS = 60_000;
/** Whoever is up sees their night soon. What was not heard by then is heard in the recording. */
const LAST_SOUNDS_MS = 1000;

/** All that run, and those that ended and are not in their night's record yet. */
const recordings = new Set<NightRecording>();

/** A recording that only begins while others end has to end too. */
const starts = createLatestTask();

class NightRecording {
  private readonly startedAt = Date.now();
  private readonly sounds: LiveSounds;
  private ending: Promise<void> | null = null;
  private readonly stopSaving: () => void;

  constructor(
    private readonly store: Store,
    readonly night: NightRef,
    readonly recording: Recording,
  ) {
    this.sounds = new LiveSounds(recording);
    const save = () => this.save().catch(() => undefined);
    const saving = setInterval(save, SAVING_MS);
    // Whoever looks at the phone in the morning is about to say that they are up.
    const stopWatching = appState.subscribe((state) => {
      if (state === 'active') void save();
    });
    this.stopSaving = () => {
      clearInterval(saving);
      stopWatching();
    };
    recording.onEnd(() => this.end().catch(() => undefined));
    recordings.add(this);
  }

  /** False when the night is over. */
  begin(): Promise<boolean> {
    const { address: uri } = this.recording;
    return updateNightRecording(this.store, this.night, { uri, startedAt: this.startedAt });
  }

  /** What was heard outlives the process. */
  private async save() {
    await this.sounds.hear();
    const events = this.ending ? [] : this.sounds.events.splice(0);
    if (events.length > 0) await appendSoundEvents(this.store, this.night, soundsByMinute(events));
  }

  /** A failed end may be tried again. */
  end(): Promise<void> {
    this.ending ??= this.finish().catch((error) => {
      this.ending = null;
      throw error;
    });
    return this.ending;
  }

  private async finish() {
    const uri = await this.recording.stop();
    this.stopSaving();
    // The file still has what cannot be heard now.
    await this.sounds.finish(Date.now() + LAST_SOUNDS_MS).catch(() => undefined);
    const { store, night, startedAt } = this;
    const { durationMs } = this.recording.status();
    const events = soundsByMinute(this.sounds.events);
    const isKept = await saveInterruptedNightRecording(store, night, {
      uri,
      startedAt,
      durationMs,
      events,
    });
    if (!isKept) await deleteNightRecordingFile(uri);
    recordings.delete(this);
  }
}

/**
 * Ends what is recorded of the owner's nights, or of everybody's, and adds it to them. Fails when
 * something could not be ended or added; a further call tries that again.
 */
export async function endNightRecordings(ownerId?: string): Promise<void> {
  starts.cancel();
  const ended = [...recordings].filter(({ night }) => !ownerId || night.ownerId === ownerId);
  const results = await Promise.allSettled(ended.map((recording) => recording.end()));
  const failure = results.find((result) => result.status === 'rejected');
  if (failure) throw failure.reason;
}

export const mayRecordNights = async () =>
  (await runtimePermissions.read('microphone').catch(() => null))?.granted === true;

/**
 * Whether the night is being recorded: that goes on without a screen, as when somebody swipes the
 * application away. `onStopped` is told when it ends.
 */
export function followRecording(night: NightRef, onStopped: () => void): boolean {
  const running = [...recordings].find(
    (one) =>
      one.night.ownerId === night.ownerId &&
      one.night.startedAt === night.startedAt &&
      one.recording.status().isRecording,
  );
  running?.recording.onEnd(onStopped);
  return running !== undefined;
}

/**
 * Records the night from now on, also when no screen shows it, until it ends. `onStopped` is told
 * when the recording ends before that, as when its file is full.
 */
export async function recordNight(
  store: Store,
  night: NightRef,
  onStopped: () => void = () => undefined,
): Promise<'started' | 'no-night' | 'permission' | 'unavailable'> {
  const ended = endNightRecordings();
  const signal = starts.start();
  await ended;
  const active = await getActiveNight(store, night.ownerId);
  if (active?.startedAt !== night.startedAt || active.stale) return 'no-night';
  if (!(await mayRecordNights())) return 'permission';
  const recording = await recorder.start(NIGHT_RECORDING_OPTIONS).catch(() => null);
  if (!recording) return 'unavailable';

  const running = new NightRecording(store, night, recording);
  const runs = await running.begin().catch(() => false);
  if (!runs || signal.aborted) {
    await running.end();
    return 'no-night';
  }
  recording.onEnd(onStopped);
  return 'started';
}
