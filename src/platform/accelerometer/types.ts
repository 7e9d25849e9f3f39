/** In g, with gravity: a phone that lies still reads a vector of length 1. */
export type Acceleration = { x: number; y: number; z: number };

export type Accelerometer = {
  isAvailable(): Promise<boolean>;
  /** Four readings a second while the application is in the foreground. Returns the unsubscriber. */
  subscribe(listener: (reading: Acceleration) => void): () => void;
};
