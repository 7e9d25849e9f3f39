import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import { deleteCigarette, logCigarette, setSmokeFree } from '../cigarette-log';

/** The buttons that log a cigarette, delete the last one, or mark a smoke-free day. */
export function useSmokingLog() {
  const { store, session, timeZone } = useApp();
  const { ownerId } = session;
  const { run, running, result, failure } = useAction((change: () => Promise<unknown>) => change());
  return {
    log: () => run(() => logCigarette(store, { ownerId, timezone: timeZone })),
    remove: (id: string) => run(() => deleteCigarette(store, ownerId, id)),
    mark: (date: DateKey, marked: boolean) =>
      run(() => setSmokeFree(store, { ownerId, date, marked })),
    busy: running !== null,
    /** The day could not be marked, because a cigarette was logged on it. */
    refused: result === 'has-entries',
    failed: failure !== null,
  };
}
