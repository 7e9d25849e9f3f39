import { z } from 'zod';
import { keep } from './keep';

/** What a phone or an older build of the application may lack. */
const equipment = z.enum([
  'OvraSteps',
  'OvraScreenTime',
  'OvraSleep',
  'OvraAudioClips',
  'health-connect-module',
  'health-connect',
  'play-services',
  'accelerometer',
]);
export type Equipment = z.infer<typeof equipment>;

const kept = keep('missing-equipment', z.array(equipment), []);

export const has = (item: Equipment) => !kept.get().includes(item);

export const equipmentOfPhone = {
  missing: () => kept.get(),
  remove: (item: Equipment) => kept.set([...new Set([...kept.get(), item])]),
  install: (item: Equipment) => kept.set(kept.get().filter((missing) => missing !== item)),
};
