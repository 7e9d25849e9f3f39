import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { ALARM_SOUND_RESOURCES } from '@/platform/night-module/alarm-sound-resources';
import { loudnessOf } from './loudness';
import { RATE } from './samples';

const folder = new URL('../../assets/audio/', import.meta.url);
const files = readdirSync(folder).map((name) => {
  const file = readFileSync(new URL(name, folder));
  const sound = Float32Array.from({ length: (file.length - 44) / 2 }, (_, index) =>
    file.readInt16LE(44 + index * 2),
  ).map((sample) => sample / 32_768);
  return { name, rate: file.readUInt32LE(24), sound };
});

test('every alarm sound has its file', () => {
  const alarms = Object.keys(ALARM_SOUND_RESOURCES).map((id) => `alarm-${id}.wav`);
  expect(files.map(({ name }) => name).sort()).toEqual([...alarms, 'workout-cue.wav'].sort());
});

test.each(files)('$name starts again without a click, and is as loud as the others', (file) => {
  const { rate, sound } = file;
  const edges = [...sound.subarray(0, 4), ...sound.subarray(-60)].map(Math.abs);

  expect(rate).toBe(RATE);
  expect(Math.max(...edges)).toBeLessThan(0.01);
  expect(sound.every((sample) => Math.abs(sample) < 0.95)).toBe(true);
  expect(loudnessOf(sound)).toBeCloseTo(0.16, 2);
});
