import { files } from '@/platform/files';
import { fileNameOf, isInFolder } from '@/platform/files/addresses';
import { MAX_NIGHT_AUDIO_FILE_BYTES } from './recording-format';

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

/** Only where the phone may clear it anyway; whatever happens, nobody waits for it. */
export async function deleteTemporaryRecording(address?: string | null): Promise<void> {
  if (!address || !isInFolder(files.folderAddress('cache'), address)) return;
  await files.delete(address).catch(() => undefined);
}

/** Moves a recording to where it stays. Null when it is empty or too large, or there is no room. */
export async function retainNightRecording(address: string): Promise<string | null> {
  try {
    const size = await files.size(address);
    if (!size || size > MAX_NIGHT_AUDIO_FILE_BYTES) return null;
    if (isInFolder(keptFolder(), address)) return address;
    const [extension = '.m4a'] = fileNameOf(address).match(/\.[a-z\d]+$/i) ?? [];
    const name = `${Date.now()}-${Math.random().toString(36).slice(2)}${extension}`;
    const kept = `${keptFolder()}/${name}`;
    await files.copy(address, kept);
    await files.delete(address);
    return kept;
  } catch {
    return null;
  }
}
