import { useAction } from './use-action';
import type { RemoveEntry } from './use-removal';

/** Deletes one entry at a time; the last deletion can be undone while its name is shown. */
export function useLastRemoval(removeEntry: RemoveEntry) {
  const removing = useAction(async (id: string, name: string) => ({
    name,
    restore: await removeEntry(id),
  }));
  const undoing = useAction(async () => {
    await removing.result?.restore();
    removing.forget();
  });
  return {
    remove(id: string, name: string) {
      undoing.forget();
      void removing.run(id, name);
    },
    /** Name of the entry that was deleted last, or null. */
    removed: removing.result?.name ?? null,
    undo: () => undoing.run(),
    hasFailed: removing.failure !== null || undoing.failure !== null,
  };
}
