import { useRef, useState } from 'react';
import { useAction } from './use-action';

type Restore = () => Promise<unknown>;

/** Deletes an entry, and resolves with a function that restores it. */
export type RemoveEntry = (id: string) => Promise<Restore>;

/** Deletes entries one by one, and restores all of them with `undo`. */
export function useRemoval(removeEntry: RemoveEntry) {
  const [removed, setRemoved] = useState<ReadonlyMap<string, Restore>>(new Map());
  const [hasFailed, setFailed] = useState(false);
  /** Entries that are deleted, or being deleted. */
  const started = useRef(new Set<string>());

  // Not a `useAction`, which would ignore the next entry while the first is still being deleted.
  async function remove(id: string) {
    if (started.current.has(id)) return;
    started.current.add(id);
    setFailed(false);
    undoing.forget();
    try {
      const restore = await removeEntry(id);
      setRemoved((before) => new Map(before).set(id, restore));
    } catch {
      started.current.delete(id);

      setFailed(true);
    }
  }

  const undoing = useAction(async () => {
    for (const [id, restore] of [...removed].toReversed()) {
      await restore();
      started.current.delete(id);

      setRemoved((before) => new Map([...before].filter(([other]) => other !== id)));
    }
  });
  return {
    remove,
    isRemoved: (id: string) => removed.has(id),
    undo() {
      setFailed(false);
      return undoing.run();
    },
    canUndo: removed.size > 0,
    hasFailed: hasFailed || undoing.failure !== null,
  };
}
