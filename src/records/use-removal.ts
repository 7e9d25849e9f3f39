import { useState } from 'react';
import { useAction } from '@/shell/use-action';

type BringBack = () => Promise<unknown>;

/** For what can be taken out of the record: `take` answers with what brings it back. */
export function useRemoval<Args extends unknown[]>(
  take: (...args: Args) => Promise<BringBack>,
  tellOfNews: () => unknown,
) {
  const [last, setLast] = useState<{ bringBack: BringBack } | null>(null);
  const removing = useAction(async (...args: Args) => {
    setLast({ bringBack: await take(...args) });
    await tellOfNews();
  });
  const undoing = useAction(async () => {
    await last?.bringBack();
    setLast(null);
    await tellOfNews();
  });
  return {
    remove: removing.run,
    undo: last ? () => undoing.run() : null,
    hasFailed: removing.failure !== null || undoing.failure !== null,
  };
}
