import type { AppStateFacility, AppStateName } from '../app-state/types';
import { notifyChange, onReset } from './persistent-state';

let isInBackground = false;
const listeners = new Set<(state: AppStateName) => void>();

export const appStateService: AppStateFacility = {
  current: () => (isInBackground || globalThis.document?.hidden ? 'background' : 'active'),
  subscribe(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

let lastReported = appStateService.current();

function reportChange() {
  const state = appStateService.current();
  if (state === lastReported) return;
  lastReported = state;
  for (const listener of [...listeners]) listener(state);
  notifyChange();
}

// A hidden tab counts as an application in the background.
globalThis.document?.addEventListener('visibilitychange', reportChange);

function putInBackground(value: boolean) {
  isInBackground = value;
  reportChange();
}

onReset(() => putInBackground(false));

/** Sends the application to the background and back, as the phone's home button does. */
export const application = {
  isInFront: () => appStateService.current() === 'active',
  leave: () => putInBackground(true),
  open: () => putInBackground(false),
};
