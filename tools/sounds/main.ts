import { writeFileSync } from 'node:fs';
import { ALARM_SOUND_RESOURCES } from '@/sleep/alarm/alarm-sounds';
import * as bells from './alarms/bells';
import * as nature from './alarms/nature';
import * as signals from './alarms/signals';
import * as strings from './alarms/strings';
import * as winds from './alarms/winds';
import { normalizeLoudness } from './loudness';
import { RATE, type Samples, smoothstep, withEnvelope } from './samples';
import { wavFile } from './wav';
import { workoutCue } from './workout-cue';

/** The generator of each alarm sound, by its id. */
const generators: Record<(typeof ALARM_SOUND_RESOURCES)[number], () => Samples> = {
  ...bells,
  ...nature,
  ...signals,
  ...strings,
  ...winds,
};

/** Fades the sound in and out, so that it doesn't click when it starts or loops. */
function withFades(sound: Samples): Samples {
  const end = sound.length / RATE - 0.005;
  return withEnvelope(
    sound,
    (at) => smoothstep(at, 0, 0.002) * (1 - smoothstep(at, end - 0.45, end)),
  );
}

function write(name: string, sound: Samples): void {
  writeFileSync(`assets/audio/${name}.wav`, wavFile(normalizeLoudness(withFades(sound))));
}

for (const id of ALARM_SOUND_RESOURCES) write(`alarm-${id}`, generators[id]());
write('workout-cue', workoutCue());
