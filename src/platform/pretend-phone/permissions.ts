import { z } from 'zod';
import { keep } from './keep';

/** "ask": not allowed yet, and the phone would still ask the person. */
const state = z.enum(['granted', 'ask', 'blocked']);
export type PermissionState = z.infer<typeof state>;

/** Some are given in a dialog, others only on a page of the phone's settings. */
const name = z.enum([
  'notifications',
  'activity',
  'camera',
  'microphone',
  'health-connect',
  'health-connect-in-background',
  'usage-access',
  'battery-optimization',
  'exact-alarms',
]);
export type PermissionName = z.infer<typeof name>;

/** Beside the state: what becomes of it when the application asks. */
const permission = z.object({ state, whenAsked: state });

const untouched = { state: 'ask', whenAsked: 'granted' } as const;

const kept = keep('permissions', z.record(name, permission), {
  notifications: untouched,
  activity: untouched,
  camera: untouched,
  microphone: untouched,
  'health-connect': untouched,
  'health-connect-in-background': untouched,
  'usage-access': untouched,
  'battery-optimization': untouched,
  'exact-alarms': untouched,
});

function change(name: PermissionName, patch: Partial<z.infer<typeof permission>>) {
  const all = kept.get();
  kept.set({ ...all, [name]: { ...all[name], ...patch } });
}

/** What the application sees. */
export function readPermission(name: PermissionName): PermissionState {
  return kept.get()[name].state;
}

export function requestPermission(name: PermissionName): PermissionState {
  const { state, whenAsked } = kept.get()[name];
  if (state === 'ask') change(name, { state: whenAsked });
  return readPermission(name);
}

/** The same, in the words of a phone's own answer. */
export const answerOf = (state: PermissionState) => ({
  granted: state === 'granted',
  canAskAgain: state !== 'blocked',
});

/** What the person decides. */
export const permissions = {
  all: () => kept.get(),
  set: (name: PermissionName, state: PermissionState) => change(name, { state }),
  answerWith: (name: PermissionName, whenAsked: PermissionState) => change(name, { whenAsked }),
};
