import { createLatestTask } from '@/platform/latest-task';
import type { HealthAdapter } from './types';

const LIVE_STEP_SYNC_MS = 5000;
const LIVE_STEP_DEBOUNCE_MS = 2000;

type LiveSource = { adapter: HealthAdapter; ownerId: string; timeZone: string };

type Callbacks = { onSignal(): void; importToday(): void };

/** Counts live from one source at a time, and imports today's steps at most every few seconds. */
export function createLiveSteps({ onSignal, importToday }: Callbacks) {
  const starts = createLatestTask();
  let stopCounting: (() => void) | null = null;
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

  function stop() {
    starts.cancel();
    clearTimeout(debounce);
    stopCounting?.();
    stopCounting = null;
  }

  return {
    stop,
    /** Resolves with whether the source counts now, or with null if this start was superseded. */
    async start(
      { adapter, ownerId, timeZone }: LiveSource,
      signal: AbortSignal,
    ): Promise<boolean | null> {
      stop();
      const latest = starts.start();
      const stopSource = (await adapter.startLive?.({ ownerId, timeZone, onUpdate })) ?? null;
      if (latest.aborted || signal.aborted) {
        stopSource?.();
        return null;
      }
      stopCounting = stopSource;
      return stopCounting !== null;
    },
  };
}
