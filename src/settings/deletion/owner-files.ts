import { deleteLabDocumentFile, ownerLabDocumentPaths } from '@/labs/lab-files';
import { labFolder } from '@/labs/save-lab-report';
import { mealPhotoFolder } from '@/meals/photos/meal-photos';
import { documents } from '@/platform/documents';
import { files } from '@/platform/files';
import { fileNameOf } from '@/platform/files/addresses';
import { pictures } from '@/platform/pictures';
import { profilePhotosOf } from '@/profile/edit/profile-photos';
import { ownerRecordingPaths } from '@/sleep/sound/owner-recordings';
import { deleteNightRecordingFile, nightFolders } from '@/sleep/sound/recording-files';
import { getSoundsWithClip } from '@/sleep/sound/sound-store';
import { ownerMetaKeys } from '@/store/keys';
import type { Store } from '@/store/types';

/** All file names that occur in the records of other owners, as one text to search in. */
async function filesOfOthers(store: Store, ownerId: string): Promise<string> {
  const ownKeys: string[] = ownerMetaKeys(ownerId);
  const isOthers = (row: { ownerId: string }) => row.ownerId !== ownerId;
  const columns = ['ownerId', 'uri'] as const;
  const recordings = (await store.all('sleep_recording', { columns })).filter(isOthers);
  const sounds = await getSoundsWithClip(store);
  const small = (await store.all('app_meta')).filter(({ key }) => !ownKeys.includes(key));
  return [
    ...recordings.map(({ uri }) => uri),
    ...sounds.filter(isOthers).map(({ clipPath }) => clipPath),
    ...small.map(({ value }) => value),
  ].join('\n');
}

/** Deletes files in shared folders, such as copies of photos, that no other owner's record uses. */
async function deleteSharedFolderFiles(store: Store, ownerId: string) {
  const others = await filesOfOthers(store, ownerId);
  const folders = [...nightFolders(), ...pictures.copyFolders(), documents.copyFolder()];
  const found = (await Promise.all(folders.map(files.list))).flat();
  const unused = found.filter(({ address }) => !others.includes(fileNameOf(address)));
  await all(unused.map(({ address }) => files.delete(address)));
}

/** Like `Promise.all`, but waits for all deletions before it fails. */
async function all(deletions: readonly Promise<unknown>[]) {
  const failed = (await Promise.allSettled(deletions)).find(({ status }) => status === 'rejected');
  if (failed?.status === 'rejected') throw failed.reason;
}

async function allGone(deletions: readonly Promise<boolean>[], message: string) {
  if ((await Promise.all(deletions)).includes(false)) throw new Error(message);
}

/** Deletes all files of an owner. Tries every one of them before it reports a failure. */
export async function deleteOwnerFiles(store: Store, ownerId: string): Promise<void> {
  const recordings = await ownerRecordingPaths(store, ownerId);
  const reports = await ownerLabDocumentPaths(store, ownerId);
  await all([
    allGone(recordings.map(deleteNightRecordingFile), 'Night recording deletion failed'),
    allGone(
      reports.map((address) => deleteLabDocumentFile(address, ownerId)),
      'Lab document deletion failed',
    ),
    profilePhotosOf(ownerId).then((photos) => all(photos.map(files.delete))),
    deleteSharedFolderFiles(store, ownerId),
  ]);
  await all([labFolder(ownerId), mealPhotoFolder(ownerId)].map(files.deleteFolder));
}
