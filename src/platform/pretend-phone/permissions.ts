import { z } from 'zod';
import { persistentState } from './persistent-state';

/** "ask": not granted yet, and a request shows the dialog. */
const state = z.enum(['granted', 'ask', 'blocked']);
type PermissionState = z.infer<typeof state>;

/** The last ones are granted only on a page of the phone's settings. */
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
type PermissionName = z.infer<typeof name>;

/** `whenAsked` is the state after the next request. */
const permission = z.object({ state, whenAsked: state });

const untouched = { state: 'ask', whenAsked: 'granted' } as const;

const stored = persistentState('permissions', z.record(name, permission), {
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
  const all = stored.get();
  stored.set({ ...all, [name]: { ...all[name], ...patch } });
}

export function readPermission(name: PermissionName): PermissionState {
  return stored.get()[name].state;
}

export function requestPermission(name: PermissionName): PermissionState {
  const { state, whenAsked } = stored.get()[name];
  if (state === 'ask') change(name, { state: whenAsked });
  return readPermission(name);
}

/** The state in the form of Android's answer. */
export const answerOf = (state: PermissionState) => ({
  granted: state === 'granted',
  canAskAgain: state !== 'blocked',
});

/** Changes permissions, as the phone's dialogs and settings do. */
export const permissions = {
  all: () => stored.get(),
  set: (name: PermissionName, state: PermissionState) => change(name, { state }),
  answerWith: (name: PermissionName, whenAsked: PermissionState) => change(name, { whenAsked }),
};
