import { spawnSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { ALARM_SOUND_RESOURCES } from '@/sleep/alarm/alarm-sounds';
import { needFfmpeg } from '../pictures/output/ffmpeg';
import * as bells from './alarms/bells';
import * as nature from './alarms/nature';
import * as signals from './alarms/signals';
import * as strings from './alarms/strings';
import * as winds from './alarms/winds';
import { levelled } from './loudness';
import { RATE, rise, type Samples, shaped } from './samples';
import { workoutCue } from './workout-cue';

/** By the ids of the alarm sounds. */
const makers: Record<(typeof ALARM_SOUND_RESOURCES)[number], () => Samples> = {
  ...bells,
  ...nature,
  ...signals,
  ...strings,
  ...winds,
};

/** A sound that begins and ends in silence clicks neither at its start nor when it starts again. */
function closed(sound: Samples): Samples {
  const end = sound.length / RATE - 0.005;
  return shaped(sound, (at) => rise(at, 0, 0.002) * (1 - rise(at, end - 0.45, end)));
}

/** Phones and browsers all play MP3; its header says where the sound begins and ends. */
function write(file: string, sound: Samples): void {
  const from = ['-f', 'f32le', '-ar', `${RATE}`, '-ac', '1', '-i', '-'];
  const to = ['-c:a', 'libmp3lame', '-q:a', '4', '-id3v2_version', '0', '-bitexact', file];
  const input = new Uint8Array(levelled(closed(sound)).buffer);
  const { status } = spawnSync('ffmpeg', ['-v', 'error', '-y', ...from, ...to], {
    input,
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  if (status !== 0) throw new Error(`ffmpeg could not write ${file}`);
}

needFfmpeg();
mkdirSync('public/alarms', { recursive: true });
for (const id of ALARM_SOUND_RESOURCES) write(`public/alarms/${id}.mp3`, makers[id]());
write('assets/audio/workout-cue.mp3', workoutCue());
