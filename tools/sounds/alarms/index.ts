/*
 * Maps the id of each alarm sound to the function that renders it. The values are functions rather
 * than samples, so building the table synthesizes nothing. The `Record` type ties the keys to the
 * resource list: an id without an entry fails the type check.
 */
import type { ALARM_SOUND_RESOURCES } from '@/platform/night-module/alarm-sound-resources';
import type { Samples } from '../samples';
import { bowls, chimes, softBell, spark } from './bells';
import { beacon, drops, waves } from './nature';
import { daybreak, orbit, pulse, radar } from './signals';
import { calmPiano, morningPiano, sunrise } from './strings';
import { cinematicDawn, dawn, morningFlute, reveille } from './winds';

export const alarms: Record<keyof typeof ALARM_SOUND_RESOURCES, () => Samples> = {
  dawn,
  drops,
  waves,
  bell: softBell,
  piano: calmPiano,
  orbit,
  pulse,
  radar,
  reveille,
  beacon,
  chimes,
  daybreak,
  qiv_sunrise: sunrise,
  qiv_spark: spark,
  qiv_holistic_bowls: bowls,
  qiv_holistic_flute: morningFlute,
  qiv_holistic_piano: morningPiano,
  qiv_cinematic_dawn: cinematicDawn,
};
