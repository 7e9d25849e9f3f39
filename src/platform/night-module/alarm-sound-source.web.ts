/*
 * Finds the bundled audio file that a browser plays for the id of an alarm sound. Each WAV import
 * yields a number or a string, one table collects them under their ids, and the lookup returns the
 * entry as text. The ids come from the list of alarm sounds through a type-only import, which
 * loads none of its code.
 */
import type { ALARM_SOUND_RESOURCES } from '@/sleep/alarm/alarm-sounds';
import beacon from '../../../assets/audio/alarm-beacon.wav';
import bell from '../../../assets/audio/alarm-bell.wav';
import chimes from '../../../assets/audio/alarm-chimes.wav';
import dawn from '../../../assets/audio/alarm-dawn.wav';
import daybreak from '../../../assets/audio/alarm-daybreak.wav';
import drops from '../../../assets/audio/alarm-drops.wav';
import orbit from '../../../assets/audio/alarm-orbit.wav';
import piano from '../../../assets/audio/alarm-piano.wav';
import pulse from '../../../assets/audio/alarm-pulse.wav';
import qivCinematicDawn from '../../../assets/audio/alarm-qiv_cinematic_dawn.wav';
import qivHolisticBowls from '../../../assets/audio/alarm-qiv_holistic_bowls.wav';
import qivHolisticFlute from '../../../assets/audio/alarm-qiv_holistic_flute.wav';
import qivHolisticPiano from '../../../assets/audio/alarm-qiv_holistic_piano.wav';
import qivSpark from '../../../assets/audio/alarm-qiv_spark.wav';
import qivSunrise from '../../../assets/audio/alarm-qiv_sunrise.wav';
import radar from '../../../assets/audio/alarm-radar.wav';
import reveille from '../../../assets/audio/alarm-reveille.wav';
import waves from '../../../assets/audio/alarm-waves.wav';

type AlarmSoundId = (typeof ALARM_SOUND_RESOURCES)[number];

/**
 * The wide key type allows a lookup with any string, while `satisfies` still checks the entries
 * against the ids. Ids with underscores need a written key, as their imports are named
 * differently.
 */
const FILES: Record<string, number | string> = {
  beacon,
  bell,
  chimes,
  dawn,
  daybreak,
  drops,
  orbit,
  piano,
  pulse,
  qiv_cinematic_dawn: qivCinematicDawn,
  qiv_holistic_bowls: qivHolisticBowls,
  qiv_holistic_flute: qivHolisticFlute,
  qiv_holistic_piano: qivHolisticPiano,
  qiv_spark: qivSpark,
  qiv_sunrise: qivSunrise,
  radar,
  reveille,
  waves,
} satisfies Record<AlarmSoundId, number | string>;

/**
 * `String` also turns a numeric entry into text, so the result is a string in either case.
 */
export const alarmSoundSource = (id: string) => String(FILES[id]);
