import { useAsyncData } from '@/screen/use-async-data';
import { useLatestTask } from '@/screen/use-latest-task';
import type { DateKey } from '@/store/days';
import type { SoundRow } from '../report/evidence/heard-sounds';
import type { SleepNight } from '../to-sleep-night';
import type { HistoryPeriod } from './history-summary';
import { loadDeferredSleepHistory } from './sleep-history';

/** The stored data of the last thirty days. */
export type SleepMonthData = {
  ownerId: string;
  nights: readonly SleepNight[];
  historicalSounds: readonly SoundRow[];
  audioDates: readonly DateKey[];
  today: DateKey;
};

/**
 * The history and the period that it covers. When another period is chosen, the previous history is
 * returned until the new one is ready.
 */
export function useSleepHistory(month: SleepMonthData | null, period: HistoryPeriod) {
  const startTask = useLatestTask();
  const { data } = useAsyncData(
    async () => {
      if (!month) return null;
      const { historicalSounds: sounds, ...record } = month;
      const history = await loadDeferredSleepHistory(
        { ...record, sounds, period },
        { signal: startTask() },
      );
      return history && { history, period };
    },
    [],
    { refreshOn: [month, period] },
  );
  return data;
}
