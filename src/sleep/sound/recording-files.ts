import { files } from '@/platform/files';
import { isInFolder } from '@/platform/files/addresses';

/** Where the phone's recorder writes. */
export const recorderFolder = () => files.folderAddress('cache', 'Audio');

/** Where the clips of a night's sounds are cut to. */
export const clipFolder = () => files.folderAddress('documents', 'ovra-night-clips');

/** Where earlier versions kept whole recordings. */
const keptFolder = () => files.folderAddress('documents', 'ovra-night-recordings');

/** All folders of a night's sound. */
export const nightFolders = () => [recorderFolder(), clipFolder(), keptFolder()];

/**
 * True when the file is gone, or there never was one. Of whatever a record names, only the
 * application's own recordings are ever deleted.
 */
export async function deleteNightRecordingFile(address: string | null): Promise<boolean> {
  if (!address) return true;
  const isRecording = nightFolders().some((folder) => isInFolder(folder, address));
  if (!isRecording) return false;
  return files.delete(address).then(
    () => true,
    () => false,
  );
}

/** In bytes: 0 for a file that is gone, null when nobody can tell. */
export async function nightRecordingFileSize(address: string): Promise<number | null> {
  try {
    return (await files.size(address)) ?? 0;
  } catch {
    return null;
  }
}
