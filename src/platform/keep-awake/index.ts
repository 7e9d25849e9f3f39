import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import type { KeepAwake } from './types';

export const keepAwake: KeepAwake = {
  hold(name) {
    const held = activateKeepAwakeAsync(name).catch(() => undefined);
    return () => void held.then(() => deactivateKeepAwake(name)).catch(() => undefined);
  },
};
