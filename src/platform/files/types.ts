/** The system may clear the cache when it runs out of space. */
type Place = 'documents' | 'cache';

export type StoredFile = { address: string; size: number; modifiedAt: Date };

/** Files are identified by their `file://` address. */
export type Files = {
  /** Without a trailing slash. */
  folderAddress(place: Place, ...names: string[]): string;
  /** The address for a file among the documents. Creates nothing. */
  documentAddress(folder: string, name: string): string;
  /** In bytes; null if the file does not exist. */
  size(address: string): Promise<number | null>;
  /** The folder's files, without those of its subfolders. Empty if the folder does not exist. */
  list(folderAddress: string): Promise<StoredFile[]>;
  /** Does nothing if the file does not exist. */
  delete(address: string): Promise<void>;
  /** Deletes the folder with its contents. Does nothing if it does not exist. */
  deleteFolder(folderAddress: string): Promise<void>;
  /** Creates missing folders, and replaces an existing file. */
  copy(address: string, to: string): Promise<void>;
  /** Rejects if the file does not exist. */
  readText(address: string): Promise<string>;
  /** The folder must exist. Killed or without room, it may leave a part of the text. */
  writeText(address: string, text: string): Promise<void>;
  readBase64(address: string): Promise<string>;
  /** Creates missing folders. */
  writeBase64(address: string, base64: string): Promise<void>;
};
