import { mkdirSync, writeFileSync } from 'node:fs';
import { alarms } from './alarms';
import { levelled } from './loudness';
import { RATE, rise, type Samples, shaped } from './samples';
import { wavFile } from './wav';
import { workoutCue } from './workout-cue';

const folder = new URL('../../assets/audio/', import.meta.url);

/** A sound that begins and ends in silence clicks neither at its start nor when it starts again. */
function closed(sound: Samples): Samples {
  const end = sound.length / RATE - 0.005;
  return shaped(sound, (at) => rise(at, 0, 0.002) * (1 - rise(at, end - 0.45, end)));
}

function write(name: string, sound: Samples): void {
  writeFileSync(new URL(`${name}.wav`, folder), wavFile(levelled(closed(sound))));
}

mkdirSync(folder, { recursive: true });
for (const [id, sound] of Object.entries(alarms)) write(`alarm-${id}`, sound());
write('workout-cue', workoutCue());
