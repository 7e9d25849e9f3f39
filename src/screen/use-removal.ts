import { useRef, useState } from 'react';
import { useAction } from './use-action';

type Restore = () => Promise<unknown>;

/** Takes an entry out of the record. The answer brings it back. */
export type RemoveEntry = (id: string) => Promise<Restore>;

/** Takes entries out, and brings back all that went. */
export function useRemoval(removeEntry: RemoveEntry) {
  const [removed, setRemoved] = useState<ReadonlyMap<string, Restore>>(new Map());
  const [hasFailed, setFailed] = useState(false);
  const begun = useRef(new Set<string>());

  // Whoever takes out several presses faster than a long record answers: none of it may be lost.
  async function remove(id: string) {
    if (begun.current.has(id)) return;
    begun.current.add(id);
    setFailed(false);
    undoing.forget();
    try {
      const restore = await removeEntry(id);
      setRemoved((before) => new Map(before).set(id, restore));
    } catch {
      begun.current.delete(id);
      setFailed(true);
    }
  }

  const undoing = useAction(async () => {
    for (const [id, restore] of [...removed].toReversed()) {
      await restore();
      begun.current.delete(id);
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
