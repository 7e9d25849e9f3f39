import { onReturn } from '@/platform/app-state/on-return';
import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { recorder } from '@/platform/recorder';
import type { Recording } from '@/platform/recorder/types';
import { runtimePermissions } from '@/platform/runtime-permissions';
import { MINUTE_MS } from '@/platform/time-units';
import type { Store } from '@/store/types';
import {
  appendSoundEvents,
  getActiveNight,
  saveInterruptedNightRecording,
  updateNightRecording,
} from '../active-night/active-night';
import type { NightRef } from '../active-night/active-night-record';
import { soundsByMinute } from './analysis/sounds-by-minute';
import { LiveSounds } from './live-sounds';
import { deleteNightRecordingFile } from './recording-files';
import { NIGHT_RECORDING_OPTIONS } from './recording-format';

const SAVING_MS = MINUTE_MS;
/** Limits the wait at the end of a night. The analysis of the file finds what is missed. */
const LAST_SOUNDS_MS = 1000;

/** Running recordings, and ended ones that are not attached to their night yet. */
const recordings = new Set<NightRecording>();

/** Ending all recordings also cancels one that is still starting. */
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
    const save = () => this.save().catch(logFailure('saving the sounds of a running night'));
    const saving = setInterval(save, SAVING_MS);
    // The night is likely to be finished soon after the application is opened.
    const stopWatching = onReturn(save);
    this.stopSaving = () => {
      clearInterval(saving);
      stopWatching();
    };
    recording.onEnd(() => this.end().catch(logFailure('attaching a recording to its night')));
    recordings.add(this);
  }

  /** Marks the night as being recorded. False when it is over. */
  begin(): Promise<boolean> {
    const { address: uri } = this.recording;
    return updateNightRecording(this.store, this.night, { uri, startedAt: this.startedAt });
  }

  /** Stores new sounds, which survive the end of the process then. */
  private async save() {
    await this.sounds.update();
    const events = this.ending ? [] : this.sounds.events.splice(0);
    if (events.length === 0) return;
    await appendSoundEvents(this.store, this.night, soundsByMinute(events, this.startedAt));
  }

  /** Can be called again after a failure. */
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
    await this.sounds
      .finish(Date.now() + LAST_SOUNDS_MS)
      .catch(logFailure('reading the last sounds of a recording'));
    const { store, night, startedAt } = this;
    const { durationMs } = this.recording.status();
    const events = soundsByMinute(this.sounds.events, startedAt);
    const isAttached = await saveInterruptedNightRecording(store, night, {
      uri,
      startedAt,
      durationMs,
      events,
    });
    if (!isAttached) await deleteNightRecordingFile(uri);
    recordings.delete(this);
  }
}

/**
 * Ends the recordings of one owner, or of all, and attaches them to their nights. Rejects if one could
 * not be ended or attached; the next call tries it again.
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
 * Whether the night is being recorded, as by an application that was closed and opened again.
 * `onStopped` is called when that recording ends.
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
 * Starts a new recording of the night, which goes on while the application is closed. `onStopped` is
 * called when it ends, also by itself because its file is full.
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
  const recording = await recorder
    .start(NIGHT_RECORDING_OPTIONS)
    .catch(logFailure('starting the recording of a night'));
  if (!recording) return 'unavailable';

  const running = new NightRecording(store, night, recording);
  const hasBegun = await running.begin().catch(logFailure('marking a night as recorded'));
  if (!hasBegun || signal.aborted) {
    await running.end();
    return 'no-night';
  }
  recording.onEnd(onStopped);
  return 'started';
}
