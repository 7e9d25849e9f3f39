import { he } from '@/i18n/he';

/**
 * In the order in which people are offered them. For a new one, add a row here and a function of
 * the same name to `tools/sounds/alarms/`, and run `npm run sounds`. An id stays as it is: people's
 * alarms and their phones' notification channels name it.
 */
const SOUNDS = [
  { id: 'qiv_sunrise', group: 'morning', label: he.sleep.alarmSoundQivSunrise },
  { id: 'qiv_spark', group: 'morning', label: he.sleep.alarmSoundQivSpark },
  { id: 'qiv_holistic_bowls', group: 'morning', label: he.sleep.alarmSoundQivBowls },
  { id: 'qiv_holistic_flute', group: 'morning', label: he.sleep.alarmSoundQivFlute },
  { id: 'qiv_holistic_piano', group: 'morning', label: he.sleep.alarmSoundQivPiano },
  { id: 'qiv_cinematic_dawn', group: 'morning', label: he.sleep.alarmSoundQivCinematic },
  { id: 'pulse', group: 'classic', label: he.sleep.alarmSoundPulse },
  { id: 'radar', group: 'classic', label: he.sleep.alarmSoundRadar },
  { id: 'reveille', group: 'classic', label: he.sleep.alarmSoundReveille },
  { id: 'beacon', group: 'classic', label: he.sleep.alarmSoundBeacon },
  { id: 'chimes', group: 'classic', label: he.sleep.alarmSoundChimes },
  { id: 'daybreak', group: 'classic', label: he.sleep.alarmSoundDaybreak },
  { id: 'dawn', group: 'classic', label: he.sleep.alarmSoundDawn },
  { id: 'drops', group: 'classic', label: he.sleep.alarmSoundDrops },
  { id: 'bell', group: 'classic', label: he.sleep.alarmSoundBell },
  { id: 'piano', group: 'classic', label: he.sleep.alarmSoundPiano },
  { id: 'waves', group: 'retired', label: he.sleep.alarmSoundWaves },
  { id: 'orbit', group: 'retired', label: he.sleep.alarmSoundOrbit },
] as const;

const offered = SOUNDS.filter((sound) => sound.group !== 'retired');
const idsOf = <Id>(sounds: readonly { id: Id }[]) => sounds.map(({ id }) => id);

/** Those that have a file. */
export const ALARM_SOUND_RESOURCES = idsOf(SOUNDS);
/** Those that can be chosen. */
export const ALARM_SOUNDS = idsOf(offered);
export const MORNING_SOUNDS = idsOf(offered.filter(({ group }) => group === 'morning'));
export const CLASSIC_SOUNDS = idsOf(offered.filter(({ group }) => group === 'classic'));

export type AlarmSound = (typeof ALARM_SOUNDS)[number];

/** A stored sound may have left the list since. */
export function resolveAlarmSound(id: string): AlarmSound {
  return ALARM_SOUNDS.find((sound) => sound === id) ?? 'pulse';
}

/** What people call a sound; nothing for one that never was. */
export function alarmSoundLabel(id: string): string | undefined {
  return SOUNDS.find((sound) => sound.id === id)?.label;
}
