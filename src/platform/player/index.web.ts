/*
 * Plays a stored file through an audio element. `open` reads the file into an object URL and
 * resolves once the metadata and a usable duration are known; after that the returned functions
 * act directly on the element. The URL keeps the data in memory until `release` revokes it.
 */
import { readAddress } from '../files/browser-files.web';
import type { PlayerFacility } from './types';

const waitFor = (audio: HTMLAudioElement, event: string) =>
  new Promise<void>((resolve, reject) => {
    // Whichever event comes first settles the promise; the other then has no effect.
    audio.addEventListener(event, () => resolve(), { once: true });
    audio.addEventListener('error', () => reject(audio.error), { once: true });
  });

/** Files of MediaRecorder have no duration. Seeking past the end makes the browser determine it. */
async function determineDuration(audio: HTMLAudioElement) {
  // A finite duration needs no seeking.
  if (audio.duration !== Number.POSITIVE_INFINITY) return;
  audio.currentTime = Number.MAX_SAFE_INTEGER;
  await waitFor(audio, 'durationchange');
  audio.currentTime = 0;
}

export const player: PlayerFacility = {
  isAvailable: async () => true,
  async open(source, { loop = false, volume = 1 } = {}) {
    const address = URL.createObjectURL(await readAddress(String(source)));
    const audio = new Audio(address);
    const release = () => {
      audio.pause();
      URL.revokeObjectURL(address);
    };
    try {
      await waitFor(audio, 'loadedmetadata');
      await determineDuration(audio);
    } catch (error) {
      // The caller gets no player to release if opening fails, so the URL is revoked here.
      release();
      throw error;
    }
    audio.loop = loop;
    audio.volume = volume;
    return {
      async play() {
        await audio.play().catch((error) => {
          // `pause` was called before playback began.
          if (error.name !== 'AbortError') throw error;
        });
      },
      pause: () => audio.pause(),
      async seekTo(seconds) {
        audio.currentTime = seconds;
        // Resolves only when the new position is reached. The event arrives in a later task, so
        // listening after the assignment is early enough.
        await waitFor(audio, 'seeked');
      },
      setVolume(next) {
        audio.volume = next;
      },
      onEnd(listener) {
        audio.addEventListener('ended', listener);
        return () => audio.removeEventListener('ended', listener);
      },
      release,
    };
  },
};
