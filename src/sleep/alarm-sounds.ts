import type { ALARM_SOUND_RESOURCES } from '@/platform/night-module/alarm-sound-resources';

/** In the order in which people are offered them. */
export const ALARM_SOUNDS = [
  'qiv_sunrise',
  'qiv_spark',
  'qiv_holistic_bowls',
  'qiv_holistic_flute',
  'qiv_holistic_piano',
  'qiv_cinematic_dawn',
  'pulse',
  'radar',
  'reveille',
  'beacon',
  'chimes',
  'daybreak',
  'dawn',
  'drops',
  'bell',
  'piano',
] as const satisfies readonly (keyof typeof ALARM_SOUND_RESOURCES)[];

export type AlarmSound = (typeof ALARM_SOUNDS)[number];

/** A stored sound may have left the list since. */
export function resolveAlarmSound(id: string): AlarmSound {
  return ALARM_SOUNDS.find((sound) => sound === id) ?? 'pulse';
}
