/** One sound that can be heard. Whoever opened it releases it. */
export type Player = {
  /** From where it stands. Fails when the sound cannot be heard. */
  play(): Promise<void>;
  pause(): void;
  seekTo(seconds: number): Promise<void>;
  /** From 0 to 1. */
  setVolume(volume: number): void;
  /** Told when the sound comes to its end by itself. Returns a function that stops listening. */
  onEnd(listener: () => void): () => void;
  /** Silences it for good. */
  release(): void;
};

type PlayerOptions = {
  /** Begins again at its end, until somebody stops it. */
  loop?: boolean;
  /** From 0 to 1; full when left out. */
  volume?: number;
  /** A short sign: it mixes with music that plays, and is silent when the phone is. */
  isCue?: boolean;
};

export type PlayerFacility = {
  /** False in a build that cannot play anything. */
  isAvailable(): Promise<boolean>;
  /** A sound of the application as it is imported, or by its address. Fails without it. */
  open(source: number | string, options?: PlayerOptions): Promise<Player>;
};
