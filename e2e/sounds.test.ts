import { expect, test } from 'vitest';
import { alarmSoundSource } from '@/platform/night-module/alarm-sound-source';
import { ALARM_SOUND_RESOURCES } from '@/sleep/alarm/alarm-sounds';
import { loudnessOf } from '../tools/sounds/loudness';
import { RATE } from '../tools/sounds/samples';
import { openApp } from './app';

test('loops every alarm sound without a click, at the same loudness', async () => {
  const page = await openApp();
  for (const id of ALARM_SOUND_RESOURCES) {
    const samples = await page.evaluate(
      async ([address, rate]) => {
        const file = await (await fetch(address)).arrayBuffer();
        const sound = await new OfflineAudioContext(1, 1, rate).decodeAudioData(file);
        return new Uint8Array(sound.getChannelData(0).buffer).toBase64();
      },
      [alarmSoundSource(id), RATE] as const,
    );
    const played = new Float32Array(Uint8Array.from(Buffer.from(samples, 'base64')).buffer);
    const edges = [...played.subarray(0, 4), ...played.subarray(-60)].map(Math.abs);
    expect(Math.max(...edges), id).toBeLessThan(0.01);
    expect(loudnessOf(played), id).toBeCloseTo(0.16, 2);
  }
});
