import { files } from '@/platform/files';
import { isInFolder } from '@/platform/files/addresses';
import type { Store } from '@/store/types';
import { labFolder } from './save-lab-report';

/** The address of every report that is kept as a file. */
export async function ownerLabDocumentPaths(store: Store, ownerId: string): Promise<string[]> {
  const columns = ['fileUri'] as const;
  const rows = await store.all('lab_document', { where: { ownerId }, columns });
  return rows.flatMap(({ fileUri }) => fileUri || []);
}

/** True when the file is gone, or there was none. Nobody else's is ever deleted. */
export async function deleteLabDocumentFile(fileUri: string, ownerId: string): Promise<boolean> {
  if (!isInFolder(labFolder(ownerId), fileUri)) return false;
  return files.delete(fileUri).then(
    () => true,
    () => false,
  );
}
