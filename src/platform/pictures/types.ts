type SmallJpegLimits = {
  longestSide: number;
  /** Allows a portrait picture this height, as long as its width is within `longestSide`. */
  tallest?: number;
  qualities: readonly number[];
  shorterThan: number;
};

export type Pictures = {
  /** The cache folders with copies of pictures that were chosen, taken or resized. */
  copyFolders(): string[];
  /**
   * Opens the gallery, with a square crop if `square`. Resolves with the picture's address, or null if
   * cancelled. Needs no permission.
   */
  choose(options: { square?: boolean; quality: number }): Promise<string | null>;
  /** Opens the camera. Resolves with the address of a JPEG, or null if cancelled. Needs "camera". */
  take(options: { quality: number }): Promise<string | null>;
  /** Resizes to this width, and returns a JPEG in base64. */
  jpeg(address: string, options: { width: number; quality: number }): Promise<string>;
  /**
   * Resizes within the limits, and returns a JPEG in base64 at the first quality that makes it shorter
   * than `shorterThan` characters. Null if none does.
   */
  smallJpeg(address: string, limits: SmallJpegLimits): Promise<string | null>;
};
