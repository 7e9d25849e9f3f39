/** An open sound. Call `release` when done. */
export type Player = {
  /** Starts or resumes playback. A damaged file rejects, or ends at once. */
  play(): Promise<void>;
  pause(): void;
  seekTo(seconds: number): Promise<void>;
  /** From 0 to 1. */
  setVolume(volume: number): void;
  /** Called when the sound has played to its end. Returns the unsubscriber. */
  onEnd(listener: () => void): () => void;
  /** Stops playback and frees the player. */
  release(): void;
};

type PlayerOptions = {
  loop?: boolean;
  /** From 0 to 1. Default: 1. */
  volume?: number;
  /** A short cue: mixes with music of other applications, and is silent in silent mode. */
  isCue?: boolean;
};

export type PlayerFacility = {
  /** False in a build without the audio library. */
  isAvailable(): Promise<boolean>;
  /** Opens an imported asset, or an address. Rejects if there is no such file. */
  open(source: number | string, options?: PlayerOptions): Promise<Player>;
};
