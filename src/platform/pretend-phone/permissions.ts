import { z } from 'zod';
import { keep } from './keep';

/** "ask": not allowed yet, and the phone would still ask the person. */
const state = z.enum(['granted', 'ask', 'blocked']);
export type PermissionState = z.infer<typeof state>;

const name = z.enum(['notifications']);
export type PermissionName = z.infer<typeof name>;

/** Beside the state: what becomes of it when the application asks. */
const permission = z.object({ state, whenAsked: state });

const kept = keep('permissions', z.record(name, permission), {
  notifications: { state: 'ask', whenAsked: 'granted' },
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

/** What the person decides. */
export const permissions = {
  all: () => kept.get(),
  set: (name: PermissionName, state: PermissionState) => change(name, { state }),
  answerWith: (name: PermissionName, whenAsked: PermissionState) => change(name, { whenAsked }),
};
