import { he } from '@/i18n/he';

/**
 * The alarm sounds, in the order of the editor. To add one, add a row here and a function of the same
 * name to `tools/sounds/alarms/`, run `npm run sounds`, and import the file in
 * `alarm-sound-source.web.ts`. Never change an id: it is part of stored alarms and of notification
 * channels.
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

/** Every sound that has a file, also the retired ones. */
export const ALARM_SOUND_RESOURCES = idsOf(SOUNDS);
/** The sounds that can be chosen. */
export const ALARM_SOUNDS = idsOf(offered);
export const MORNING_SOUNDS = idsOf(offered.filter(({ group }) => group === 'morning'));
export const CLASSIC_SOUNDS = idsOf(offered.filter(({ group }) => group === 'classic'));

export type AlarmSound = (typeof ALARM_SOUNDS)[number];

/** Replaces a retired or unknown sound by the default one. */
export function resolveAlarmSound(id: string): AlarmSound {
  return ALARM_SOUNDS.find((sound) => sound === id) ?? 'pulse';
}

/** The name of a sound in the editor, also of a retired one; undefined for an unknown id. */
export function alarmSoundLabel(id: string): string | undefined {
  return SOUNDS.find((sound) => sound.id === id)?.label;
}
