import { files } from '@/platform/files';
import { isInFolder } from '@/platform/files/addresses';
import type { Store } from '@/store/types';
import { labFolder } from './save-lab-report';

/** The addresses of all stored report files. */
export async function ownerLabDocumentPaths(store: Store, ownerId: string): Promise<string[]> {
  const columns = ['fileUri'] as const;
  const rows = await store.all('lab_document', { where: { ownerId }, columns });
  return rows.flatMap(({ fileUri }) => fileUri || []);
}

/** Deletes a report file of this owner. Returns false for files elsewhere, or if it fails. */
export async function deleteLabDocumentFile(fileUri: string, ownerId: string): Promise<boolean> {
  if (!isInFolder(labFolder(ownerId), fileUri)) return false;
  return files.delete(fileUri).then(
    () => true,
    () => false,
  );
}
