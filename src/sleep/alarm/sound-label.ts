import { he, type Strings } from '@/i18n/he';
import type { ALARM_SOUND_RESOURCES } from '@/platform/night-module/alarm-sound-resources';

const KEYS = {
  dawn: 'alarmSoundDawn',
  drops: 'alarmSoundDrops',
  waves: 'alarmSoundWaves',
  bell: 'alarmSoundBell',
  piano: 'alarmSoundPiano',
  orbit: 'alarmSoundOrbit',
  pulse: 'alarmSoundPulse',
  radar: 'alarmSoundRadar',
  reveille: 'alarmSoundReveille',
  beacon: 'alarmSoundBeacon',
  chimes: 'alarmSoundChimes',
  daybreak: 'alarmSoundDaybreak',
  qiv_sunrise: 'alarmSoundQivSunrise',
  qiv_spark: 'alarmSoundQivSpark',
  qiv_holistic_bowls: 'alarmSoundQivBowls',
  qiv_holistic_flute: 'alarmSoundQivFlute',
  qiv_holistic_piano: 'alarmSoundQivPiano',
  qiv_cinematic_dawn: 'alarmSoundQivCinematic',
} as const satisfies Record<keyof typeof ALARM_SOUND_RESOURCES, keyof Strings['sleep']>;

const keys = new Map<string, (typeof KEYS)[keyof typeof KEYS]>(Object.entries(KEYS));

/** What people call a sound; nothing for one that never was. */
export function alarmSoundLabel(sound: string): string | undefined {
  const key = keys.get(sound);
  return key && he.sleep[key];
}
