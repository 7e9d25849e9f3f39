import type { AppStateFacility, AppStateName } from '../app-state/types';
import { changed, onReset } from './keep';

let inBackground = false;
const listeners = new Set<(state: AppStateName) => void>();

export const appStateService: AppStateFacility = {
  current: () => (inBackground || globalThis.document?.hidden ? 'background' : 'active'),
  subscribe(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

let lastTold = appStateService.current();

function tell() {
  const state = appStateService.current();
  if (state === lastTold) return;
  lastTold = state;
  for (const listener of [...listeners]) listener(state);
  changed();
}

// Another tab in front hides the application just as another application would.
globalThis.document?.addEventListener('visibilitychange', tell);

function putInBackground(value: boolean) {
  inBackground = value;
  tell();
}

onReset(() => putInBackground(false));

/** What the person does with the application. */
export const application = {
  isInFront: () => appStateService.current() === 'active',
  leave: () => putInBackground(true),
  open: () => putInBackground(false),
};
