/*
 * Starts a recording in the browser, provided the microphone permission is granted; the real
 * microphone is used only when `recordPretendSound` returns null or undefined.
 */
import { recordPretendSound } from '../pretend-phone';
import { runtimePermissions } from '../runtime-permissions';
import { recordMicrophone } from './microphone.web';
import type { Recorder } from './types';

export const recorder: Recorder = {
  async start(format) {
    const { granted } = await runtimePermissions.read('microphone');
    if (!granted) throw new Error('The microphone is not allowed');
    return recordPretendSound(format) ?? recordMicrophone(format);
  },
};
