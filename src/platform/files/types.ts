/** Files are named by their "file://" address, which holds for as long as the file does. */
export type Files = {
  /** Where a file of this name belongs that is to stay; nothing is written yet. */
  documentAddress(folder: string, name: string): string;
  /** In bytes; null when there is no such file. */
  size(address: string): Promise<number | null>;
  readBase64(address: string): Promise<string>;
  /** Also makes the folders that are missing. */
  writeBase64(address: string, base64: string): Promise<void>;
};
