import { createLatestTask } from '@/platform/latest-task';
import type { HealthAdapter } from './types';

const LIVE_STEP_SYNC_MS = 5000;
const LIVE_STEP_DEBOUNCE_MS = 2000;

type Counted = { adapter: HealthAdapter; ownerId: string; timeZone: string };

type Ports = { onSignal(): void; importToday(): void };

/** The one live counting there is at a time. Its steps lead to imports, but not each to its own. */
export function createLiveSteps({ onSignal, importToday }: Ports) {
  const starts = createLatestTask();
  let stop: (() => void) | null = null;
  let debounce: ReturnType<typeof setTimeout> | undefined;
  let lastImport = 0;

  const importNow = () => {
    lastImport = Date.now();
    importToday();
  };

  function onUpdate() {
    onSignal();
    clearTimeout(debounce);
    debounce = setTimeout(importNow, LIVE_STEP_DEBOUNCE_MS);
    if (Date.now() - lastImport >= LIVE_STEP_SYNC_MS) importNow();
  }

  function end() {
    starts.cancel();
    clearTimeout(debounce);
    stop?.();
    stop = null;
  }

  return {
    end,
    /** Whether the source counts now; null when this start was ended or overtaken meanwhile. */
    async begin(
      { adapter, ownerId, timeZone }: Counted,
      isCurrent: () => boolean,
    ): Promise<boolean | null> {
      end();
      const signal = starts.start();
      const stopThis = (await adapter.startLive?.({ ownerId, timeZone, onUpdate })) ?? null;
      if (signal.aborted || !isCurrent()) {
        stopThis?.();
        return null;
      }
      stop = stopThis;
      return stop !== null;
    },
  };
}
