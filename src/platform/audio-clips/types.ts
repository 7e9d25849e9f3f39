export type { AudioClips } from '../../../modules/ovra-audio-clips';
