export type ChosenDocument = {
  uri: string;
  name: string;
  /** Null if unknown. */
  mimeType: string | null;
  sizeBytes: number | null;
};

export type Documents = {
  /** The folder of the copies that `choose` makes. */
  copyFolder(): string;
  /** Opens the file picker for these MIME types, and copies the file to the cache. Null if cancelled. */
  choose(types: readonly string[]): Promise<ChosenDocument | null>;
};
