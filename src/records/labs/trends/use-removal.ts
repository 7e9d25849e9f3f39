import { useState } from 'react';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import type { Change } from '@/store/types';
import { bringLabResultBack, removeLabResult } from '../remove-lab-result';

/** Takes values out of the record, and brings back all that went. */
export function useRemoval() {
  const { store, session, refresh } = useApp();
  const { ownerId } = session;
  const [removed, setRemoved] = useState<readonly Change[]>([]);
  const removing = useAction(async (id: string) => {
    const gone = await removeLabResult(store, ownerId, id);
    setRemoved((before) => [...before, ...gone]);
    refresh();
  });
  const undoing = useAction(async () => {
    await bringLabResultBack(store, ownerId, removed);
    setRemoved([]);
    refresh();
  });
  return {
    remove: removing.run,
    undo: undoing.run,
    canUndo: removed.length > 0,
    hasFailed: removing.failure !== null || undoing.failure !== null,
  };
}
