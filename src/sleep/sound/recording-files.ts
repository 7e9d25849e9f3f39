import { files } from '@/platform/files';
import { fileNameOf, isInFolder } from '@/platform/files/addresses';
import { logFailure } from '@/platform/log-failure';
import { MAX_NIGHT_AUDIO_FILE_BYTES } from './recording-format';

/** The recorder writes here. */
export const recorderFolder = () => files.folderAddress('cache', 'Audio');

/** The clips of single sounds are cut to this folder. */
export const clipFolder = () => files.folderAddress('documents', 'ovra-night-clips');

/** Earlier versions kept whole recordings here. */
const keptFolder = () => files.folderAddress('documents', 'ovra-night-recordings');

/** The loudness of a recording, from that time on, is kept beside it while it is being analyzed. */
export const loudnessAddress = (recording: string, fromMs: number) => `${recording}.${fromMs}`;

/** The file name of a recording, also for the address of its loudness. */
export const recordingNameOf = (address: string) => fileNameOf(address).replace(/\.\d+$/, '');

export const nightFolders = () => [recorderFolder(), clipFolder(), keptFolder()];

/**
 * True when the file is gone. An address outside of the audio folders is refused, whatever the stored
 * record says.
 */
export async function deleteNightRecordingFile(address: string | null): Promise<boolean> {
  if (!address) return true;
  const isRecording = nightFolders().some((folder) => isInFolder(folder, address));
  if (!isRecording) return false;
  return files.delete(address).then(
    () => true,
    (reason) => {
      logFailure('deleting a night recording')(reason);
      return false;
    },
  );
}

/** In bytes: 0 for a missing file, null when the size cannot be read. */
export async function nightRecordingFileSize(address: string): Promise<number | null> {
  try {
    return (await files.size(address)) ?? 0;
  } catch {
    return null;
  }
}

/**
 * Deletes a file of the cache folder, and ignores failures: the phone clears that folder by itself.
 * Not used by a screen yet.
 */
export async function deleteTemporaryRecording(address?: string | null): Promise<void> {
  if (!address || !isInFolder(files.folderAddress('cache'), address)) return;
  await files.delete(address).catch(() => undefined);
}

/**
 * Moves a recording to a folder that the phone does not clear. Null if it is empty, too large, or cannot
 * be moved. Not used by a screen yet.
 */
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
  } catch (error) {
    logFailure('moving a night recording')(error);
    return null;
  }
}
