import { alarmSoundSource } from '@/platform/night-module/alarm-sound-source';
import type { NightModule } from '@/platform/night-module/types';
import { player } from '@/platform/player';
import { loadNightModule } from '../night-module';
import { type AlarmSound, resolveAlarmSound } from './alarm-sounds';
import { alarmVolumeAt } from './alarm-times';

/** Who is woken, and what the phone shows them while it rings. */
type WakeContext = { ownerId: string; alarmId: string; title: string; body: string };

/** Something that rings until it is told to stop. */
export type AlarmPlayback = { stop(): Promise<void> };

type Sound = { setVolume(volume: number): unknown; end(): unknown };

const RAMP_STEP_MS = 500;

/** Makes the sound louder over the fade, and ends it once. */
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
    // What no longer plays can be neither changed nor stopped.
  }
}

const isPlaying = (begun: Promise<boolean> | undefined) => begun?.catch(() => false) ?? false;

const onModule = (module: NightModule, playbackId: string): Sound => ({
  setVolume: (volume) => module.setAlarmSoundVolumeAsync(playbackId, volume),
  end: () => module.stopAlarmSoundAsync(playbackId),
});

async function playHere(sound: AlarmSound, volume: number): Promise<Sound | null> {
  try {
    const opened = await player.open(alarmSoundSource(sound), { loop: true, volume });
    try {
      await opened.play();
    } catch (error) {
      opened.release();
      throw error;
    }
    return { setVolume: opened.setVolume, end: opened.release };
  } catch {
    return null;
  }
}

/**
 * Rings from softly to loud; without a fade it is loud at once. Whom it wakes, the phone's module
 * wakes with a notification, so that it goes on behind a locked screen. Null when nothing plays.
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
    const begun = module.playWakeAlarmAsync(
      played,
      playbackId,
      volume,
      ownerId,
      alarmId,
      title,
      body,
      fadeInSeconds,
    );
    return (await isPlaying(begun)) ? ring(onModule(module, playbackId), fadeInSeconds) : null;
  }
  if (module && (await isPlaying(module.playAlarmSoundAsync?.(played, playbackId, volume)))) {
    return ring(onModule(module, playbackId), fadeInSeconds);
  }
  const here = await playHere(played, volume);
  return here && ring(here, fadeInSeconds);
}

export async function alarmAudioAvailable(): Promise<boolean> {
  const module = await loadNightModule();
  return Boolean(module?.playAlarmSoundAsync) || player.isAvailable();
}
