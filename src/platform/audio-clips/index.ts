import { loadAudioClips } from '../../../modules/ovra-audio-clips';
import type { OptionalModule } from '../optional-module';
import type { AudioClips } from './types';

export const audioClips: OptionalModule<AudioClips> = { load: async () => loadAudioClips() };
