import { alarmSoundSource } from '../night-module/alarm-sound-source';
import { player } from '../player';
import type { Player } from '../player/types';
import { alarms, ringing, volumeOf } from './alarm-ring';
import { onReset, subscribe } from './persistent-state';

let playing: { playbackId: string; sound: Promise<Player | null> } | null = null;

async function play(name: string): Promise<Player> {
  const sound = await player.open(alarmSoundSource(name), { loop: true, volume: 0 });
  // Browsers block sound until the first interaction with the page.
  await sound.play().catch(() => undefined);
  return sound;
}

let nextUpdate: ReturnType<typeof setTimeout> | undefined;

/** Plays what rings now, at its current volume. */
function update() {
  clearTimeout(nextUpdate);
  const ring = ringing();
  if (playing && playing.playbackId !== ring?.playbackId) {
    void playing.sound.then((sound) => sound?.release());
    playing = null;
  }
  if (!ring) return;
  playing ??= { playbackId: ring.playbackId, sound: play(ring.sound).catch(() => null) };
  const volume = volumeOf(ring);
  void playing.sound.then((sound) => sound?.setVolume(volume * alarms().volume));
  nextUpdate = setTimeout(update, volume < 1 ? 500 : 10_000);
}

subscribe(update);
onReset(() => clearTimeout(nextUpdate));
// Delayed, so as not to slow down the start of the application.
nextUpdate = setTimeout(update, 500);
