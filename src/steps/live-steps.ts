import type { HealthAdapter } from './types';

export const LIVE_STEP_SYNC_MS = 5000;
export const LIVE_STEP_DEBOUNCE_MS = 2000;

type Counted = { adapter: HealthAdapter; ownerId: string; timeZone: string };

type Ports = { onSignal(): void; importToday(): void };

/** The one live counting there is at a time. Its steps lead to imports, but not each to its own. */
export function createLiveSteps({ onSignal, importToday }: Ports) {
  /** Rises with each start and end, so that a start which took too long knows it. */
  let turn = 0;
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
    turn += 1;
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
      const begun = turn;
      const stopThis = (await adapter.startLive?.({ ownerId, timeZone, onUpdate })) ?? null;
      if (begun !== turn || !isCurrent()) {
        stopThis?.();
        return null;
      }
      stop = stopThis;
      return stop !== null;
    },
  };
}
