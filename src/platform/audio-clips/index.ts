import { loadAudioClips } from '../../../modules/audio-clips';
import type { PhoneModule } from '../module-of-phone';
import type { AudioClips } from './types';

export const audioClips: PhoneModule<AudioClips> = { load: async () => loadAudioClips() };
