import { loadOvraAudioClips } from '../../../modules/ovra-audio-clips';
import type { AudioClips } from './types';

export const audioClips: AudioClips = { load: async () => loadOvraAudioClips() };
