type SmallJpegLimits = {
  longestSide: number;
  /** An upright picture may be that wide while it is no taller than this. */
  tallest?: number;
  qualities: readonly number[];
  shorterThan: number;
};

export type Pictures = {
  /** Where chosen, taken and half-made pictures lie until the phone clears them. */
  copyFolders(): string[];
  /**
   * Lets the person choose one of their pictures, and cut it to a square where that is asked for.
   * The answer is its address, or null when they turned away. Needs no permission.
   */
  choose(options: { square?: boolean; quality: number }): Promise<string | null>;
  /**
   * A new photo, as the address of its JPEG; null when the person turned away. The camera has to be
   * allowed before.
   */
  take(options: { quality: number }): Promise<string | null>;
  /** The picture as a JPEG of this width, its height in proportion, in base64. */
  jpeg(address: string, options: { width: number; quality: number }): Promise<string>;
  /**
   * The same for a picture that has to fit: no side longer than `longestSide`, and at the first of the
   * qualities that gives a text shorter than `shorterThan`. Null when none does.
   */
  smallJpeg(address: string, limits: SmallJpegLimits): Promise<string | null>;
};
