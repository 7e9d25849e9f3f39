import type { OvraAudioClips } from '../../../modules/ovra-audio-clips';

export type { OvraAudioClips };

export type AudioClips = {
  /** Null when this build lacks it. */
  load(): Promise<OvraAudioClips | null>;
};
