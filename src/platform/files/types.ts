/** What stays until the application deletes it, or what the phone may clear when it needs room. */
export type Place = 'documents' | 'cache';

export type StoredFile = { address: string; size: number; modifiedAt: Date };

/** Files are named by their "file://" address, which holds for as long as the file does. */
export type Files = {
  /** Without a slash at its end; no names give the whole place. */
  folderAddress(place: Place, ...names: string[]): string;
  /** Where a file of this name belongs that is to stay; nothing is written yet. */
  documentAddress(folder: string, name: string): string;
  /** In bytes; null when there is no such file. */
  size(address: string): Promise<number | null>;
  /** The files right inside a folder; none when there is no such folder. */
  list(folderAddress: string): Promise<StoredFile[]>;
  /** Does nothing when there is no such file. */
  delete(address: string): Promise<void>;
  /** With everything in it. Does nothing when there is no such folder. */
  deleteFolder(folderAddress: string): Promise<void>;
  /** Also makes the folders that are missing; takes the place of a file that was there. */
  copy(address: string, to: string): Promise<void>;
  readBase64(address: string): Promise<string>;
  /** Also makes the folders that are missing. */
  writeBase64(address: string, base64: string): Promise<void>;
};
