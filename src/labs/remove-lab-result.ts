import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';

/** Deletes a value, and its report if nothing else is left of it. */
export function removeLabResult(store: Store, ownerId: string, id: string): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const result = await store.get('lab_result', id);
    if (result?.ownerId !== ownerId) return;
    const { documentId } = result;
    const report = documentId ? await store.get('lab_document', documentId) : null;
    const isLast = report && (await store.count('lab_result', { documentId: report.id })) === 1;
    // Without a file and values, the report is empty.
    const emptied = isLast && !report.fileUri ? [report.id] : [];
    await store.change([
      { from: 'lab_result', where: { id } },
      { from: 'lab_document', where: { id: emptied } },
    ]);
  });
}
