import { spawnSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { ALARM_SOUND_RESOURCES } from '@/sleep/alarm/alarm-sounds';
import { requireFfmpeg } from '../pictures/output/ffmpeg';
import * as bells from './alarms/bells';
import * as nature from './alarms/nature';
import * as signals from './alarms/signals';
import * as strings from './alarms/strings';
import * as winds from './alarms/winds';
import { normalizeLoudness } from './loudness';
import { RATE, type Samples, smoothstep, withEnvelope } from './samples';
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

/** MP3 plays on phones and in browsers, and its header allows loops without a gap. */
const MP3 = ['-c:a', 'libmp3lame', '-q:a', '4', '-id3v2_version', '0'];
/** For short sounds: it starts at once. */
const WAV = ['-c:a', 'pcm_s16le'];

function writeSound(file: string, sound: Samples, format: readonly string[]): void {
  const from = ['-f', 'f32le', '-ar', `${RATE}`, '-ac', '1', '-i', '-'];
  const to = [...format, '-bitexact', file];
  const input = new Uint8Array(normalizeLoudness(withFades(sound)).buffer);
  const { status } = spawnSync('ffmpeg', ['-v', 'error', '-y', ...from, ...to], {
    input,
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  if (status !== 0) throw new Error(`ffmpeg could not write ${file}`);
}

requireFfmpeg();
mkdirSync('public/alarms', { recursive: true });
for (const id of ALARM_SOUND_RESOURCES) {
  writeSound(`public/alarms/${id}.mp3`, generators[id](), MP3);
}
writeSound('assets/audio/workout-cue.wav', workoutCue(), WAV);
