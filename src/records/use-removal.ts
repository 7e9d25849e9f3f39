import { useState } from 'react';
import { useAction } from '@/shell/use-action';

type BringBack = () => Promise<unknown>;

/** Takes an entry out of the record. The answer brings it back. */
export type Take = (id: string) => Promise<BringBack>;

/** Takes entries out, and brings back all that went. */
export function useRemoval(take: Take, tellOfNews: () => unknown) {
  const [removed, setRemoved] = useState<readonly BringBack[]>([]);
  const removing = useAction(async (id: string) => {
    const bringBack = await take(id);
    setRemoved((before) => [...before, bringBack]);
    await tellOfNews();
  });
  const undoing = useAction(async () => {
    for (const bringBack of removed.toReversed()) await bringBack();
    setRemoved([]);
    await tellOfNews();
  });
  return {
    remove: removing.run,
    undo: () => undoing.run(),
    canUndo: removed.length > 0,
    hasFailed: removing.failure !== null || undoing.failure !== null,
  };
}
