import { logFailure } from '@/platform/log-failure';
import { alarmSoundSource } from '@/platform/night-module/alarm-sound-source';
import type { NightModule } from '@/platform/night-module/types';
import { player } from '@/platform/player';
import { loadNightModule } from '../night-module';
import { type AlarmSound, resolveAlarmSound } from './alarm-sounds';
import { alarmVolumeAt } from './alarm-times';

/** The alarm that rings, and the texts of its notification. */
type WakeContext = { ownerId: string; alarmId: string; title: string; body: string };

/** A sound that repeats until it is stopped. */
export type AlarmPlayback = { stop(): Promise<void> };

type Sound = { setVolume(volume: number): unknown; end(): unknown };

const RAMP_STEP_MS = 500;

/** Raises the volume of a playing sound over the fade-in. */
function ring(sound: Sound, fadeInSeconds: number): AlarmPlayback {
  const startedAt = Date.now();
  const ramp = setInterval(() => {
    const elapsed = (Date.now() - startedAt) / 1000;
    void ignoringErrors(() => sound.setVolume(alarmVolumeAt(elapsed, fadeInSeconds)));
    if (elapsed >= fadeInSeconds) clearInterval(ramp);
  }, RAMP_STEP_MS);
  let ending: Promise<void> | undefined;
  return {
    stop() {
      clearInterval(ramp);
      ending ??= ignoringErrors(() => sound.end());
      return ending;
    },
  };
}

async function ignoringErrors(work: () => unknown): Promise<void> {
  try {
    await work();
  } catch {
    // The sound may already have ended.
  }
}

const isPlaying = async (start: Promise<boolean> | undefined) =>
  (await start?.catch(logFailure('playing an alarm with the native module'))) ?? false;

const moduleSound = (module: NightModule, playbackId: string): Sound => ({
  setVolume: (volume) => module.setAlarmSoundVolumeAsync(playbackId, volume),
  end: () => module.stopAlarmSoundAsync(playbackId),
});

/** For a build without the native module. */
async function playInApp(sound: AlarmSound, volume: number): Promise<Sound | null> {
  try {
    const opened = await player.open(alarmSoundSource(sound), { loop: true, volume });
    try {
      await opened.play();
    } catch (error) {
      opened.release();
      throw error;
    }
    return { setVolume: opened.setVolume, end: opened.release };
  } catch (error) {
    logFailure('playing an alarm in the application')(error);
    return null;
  }
}

/**
 * Rings with rising volume, or at full volume without a fade-in. With `wake`, the native module also
 * shows a notification, so that the alarm goes on behind a locked screen. Null if nothing plays.
 */
export async function playAlarm(
  sound: string,
  fadeInSeconds: number,
  wake?: WakeContext,
): Promise<AlarmPlayback | null> {
  const played = resolveAlarmSound(sound);
  const volume = alarmVolumeAt(0, fadeInSeconds);
  const playbackId = `alarm-${Date.now()}-${Math.random().toString(36).slice(2)}`;
  const module = await loadNightModule();
  if (module && wake && module.playWakeAlarmAsync) {
    const { ownerId, alarmId, title, body } = wake;
    const start = module.playWakeAlarmAsync(
      played,
      playbackId,
      volume,
      ownerId,
      alarmId,
      title,
      body,
      fadeInSeconds,
    );
    return (await isPlaying(start)) ? ring(moduleSound(module, playbackId), fadeInSeconds) : null;
  }
  if (module && (await isPlaying(module.playAlarmSoundAsync?.(played, playbackId, volume)))) {
    return ring(moduleSound(module, playbackId), fadeInSeconds);
  }
  const inApp = await playInApp(played, volume);
  return inApp && ring(inApp, fadeInSeconds);
}

export async function alarmAudioAvailable(): Promise<boolean> {
  const module = await loadNightModule();
  return Boolean(module?.playAlarmSoundAsync) || player.isAvailable();
}
