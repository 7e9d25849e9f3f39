/*
 * Keeps the screen on under a name through expo-keep-awake; a release waits until its activation
 * has settled, so it cannot overtake it.
 */
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { logFailure } from '../log-failure';
import type { KeepAwake } from './types';

export const keepAwake: KeepAwake = {
  hold(name) {
    const held = activateKeepAwakeAsync(name).catch(logFailure('keeping the screen on'));
    return () =>
      void held
        .then(() => deactivateKeepAwake(name))
        .catch(logFailure('letting the screen turn off'));
  },
};
