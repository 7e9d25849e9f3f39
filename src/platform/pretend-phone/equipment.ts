import { z } from 'zod';
import { persistentState } from './persistent-state';

/** Native modules and hardware that can be removed, to try a phone or a build without them. */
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

const stored = persistentState('missing-equipment', z.array(equipment), []);

export const has = (item: Equipment) => !stored.get().includes(item);

export const equipmentOfPhone = {
  missing: () => stored.get(),
  remove: (item: Equipment) => stored.set([...new Set([...stored.get(), item])]),
  install: (item: Equipment) => stored.set(stored.get().filter((missing) => missing !== item)),
};
