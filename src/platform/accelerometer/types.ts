/** In g: a phone lying still reads a length of 1. */
export type Acceleration = { x: number; y: number; z: number };

export type Accelerometer = {
  isAvailable(): Promise<boolean>;
  /**
   * Four readings a second while the application is in front. Returns a function that stops
   * listening.
   */
  subscribe(listener: (reading: Acceleration) => void): () => void;
};
