import { AppState } from 'react-native';
import type { AppStateFacility, AppStateName } from './types';

function nameOf(state: string | null | undefined): AppStateName {
  return state === 'active' || state === 'inactive' || state === 'background' ? state : 'unknown';
}

export const appState: AppStateFacility = {
  current: () => nameOf(AppState.currentState),
  subscribe(listener) {
    const subscription = AppState.addEventListener('change', (state) => listener(nameOf(state)));
    return () => subscription.remove();
  },
};
