import { useAction } from './use-action';
import type { RemoveEntry } from './use-removal';

/** Takes out one entry at a time, and brings it back while its name is told. */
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
    /** The name of the one that went last. */
    removed: removing.result?.name ?? null,
    undo: () => undoing.run(),
    hasFailed: removing.failure !== null || undoing.failure !== null,
  };
}
