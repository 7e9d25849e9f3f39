export type ChosenDocument = {
  uri: string;
  name: string;
  /** Null where the phone does not say. */
  mimeType: string | null;
  sizeBytes: number | null;
};

export type Documents = {
  /** Where the copies lie. */
  copyFolder(): string;
  /**
   * Lets the person choose one file of these MIME types. What they chose is copied to where the
   * phone may clear it; null when they turned away.
   */
  choose(types: readonly string[]): Promise<ChosenDocument | null>;
};
