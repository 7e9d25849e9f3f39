import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import { deleteCigarette, logCigarette, setSmokeFree } from '../cigarette-log';

/** Whatever a person says about today; one thing at a time. */
export function useSmokingLog() {
  const { store, session, timeZone } = useApp();
  const { ownerId } = session;
  const { run, running, result } = useAction(async (change: () => Promise<unknown>) => {
    const answer = await change();
    return answer;
  });
  return {
    log: () => run(() => logCigarette(store, { ownerId, timezone: timeZone })),
    takeBack: (id: string) => run(() => deleteCigarette(store, ownerId, id)),
    mark: (date: DateKey, marked: boolean) =>
      run(() => setSmokeFree(store, { ownerId, date, marked, timeZone })),
    busy: running !== null,
    /** The day could not be marked, because a cigarette was logged on it. */
    refused: result === 'has-entries',
  };
}
