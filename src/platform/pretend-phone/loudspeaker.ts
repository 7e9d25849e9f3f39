import { alarmSoundSource } from '../night-module/alarm-sound-source';
import { player } from '../player';
import type { Player } from '../player/types';
import { alarms, ringing, volumeOf } from './alarm-ring';
import { onReset, subscribe } from './keep';

let heard: { playbackId: string; sound: Promise<Player | null> } | null = null;

async function begin(name: string): Promise<Player> {
  const sound = await player.open(alarmSoundSource(name), { loop: true, volume: 0 });
  // A browser is silent until somebody has touched the page.
  await sound.play().catch(() => undefined);
  return sound;
}

let looking: ReturnType<typeof setTimeout> | undefined;

/** Lets the person hear what the phone rings with, as loud as it would be. */
function follow() {
  clearTimeout(looking);
  const ring = ringing();
  if (heard && heard.playbackId !== ring?.playbackId) {
    void heard.sound.then((sound) => sound?.release());
    heard = null;
  }
  if (!ring) return;
  heard ??= { playbackId: ring.playbackId, sound: begin(ring.sound).catch(() => null) };
  const volume = volumeOf(ring);
  void heard.sound.then((sound) => sound?.setVolume(volume * alarms().volume));
  looking = setTimeout(follow, volume < 1 ? 500 : 10_000);
}

subscribe(follow);
onReset(() => clearTimeout(looking));
// The application's own start comes first.
looking = setTimeout(follow, 500);
