import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { alarmSoundSource } from '@/platform/night-module/alarm-sound-source';
import { ALARM_SOUND_RESOURCES } from '@/sleep/alarm/alarm-sounds';
import { loudnessOf } from './loudness';

test.each(ALARM_SOUND_RESOURCES)('the alarm %s loops without a click, as loud as others', (id) => {
  const source = alarmSoundSource(id);
  expect(source).toBe(`/assets/audio/alarm-${id}.wav`);
  const file = readFileSync(`.${source}`);
  const sound = Float32Array.from({ length: (file.length - 44) / 2 }, (_, index) =>
    file.readInt16LE(44 + index * 2),
  ).map((sample) => sample / 32_768);
  const edges = [...sound.subarray(0, 4), ...sound.subarray(-60)].map(Math.abs);
  expect(Math.max(...edges)).toBeLessThan(0.01);
  expect(loudnessOf(sound)).toBeCloseTo(0.16, 2);
});
