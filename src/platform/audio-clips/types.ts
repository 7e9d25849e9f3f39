export type { AudioClips } from '../../../modules/audio-clips';
