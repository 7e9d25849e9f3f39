import type { OwnerScope } from '@/screen/owner-scope';
import { addDays, dateKeyOf, timeZoneOfPhone } from '@/store/days';
import { syncHealthSamples } from '@/store/health-samples';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { HealthSyncQueue } from './sync-queue';
import type { HealthAdapter, HealthStatus } from './types';

const DAYS_BEFORE_TODAY = 29;

/** The open record and the source of its steps. */
export type StepsScope = Pick<
  OwnerScope,
  'store' | 'ownerId' | 'isDemo' | 'isEnabled' | 'signal' | 'timeZone' | 'updateSettings'
> & { adapter: HealthAdapter };

type Dependencies = {
  getScope(): StepsScope;
  /** Aborted once the owner or source has changed. */
  currentSignal(): AbortSignal;
  /** Ignores a status that differs only in its time of the last sync, unless `force` is set. */
  showStatus(adapter: HealthAdapter, status: HealthStatus, force?: boolean): void;
};

type ImportOptions = { todayOnly?: boolean };

/** Imports steps from their source into the record, one import at a time. */
export function createStepsImport({ getScope, currentSignal, showStatus }: Dependencies) {
  const queue = new HealthSyncQueue();
  /** Sources whose latest import failed. */
  const failing = new WeakSet<HealthAdapter>();

  async function showCurrent(adapter: HealthAdapter, signal: AbortSignal, force = false) {
    const status = await adapter.getStatus();
    if (!signal.aborted) showStatus(adapter, status, force);
  }

  async function importOnce(adapter: HealthAdapter, todayOnly: boolean) {
    const scope = getScope();
    const { store, ownerId, timeZone } = scope;
    const signal = currentSignal();
    if (scope.adapter !== adapter || !scope.isEnabled) return;
    // The phone has just changed its time zone. The scope follows, and imports with a new adapter.
    if (!scope.isDemo && timeZone !== timeZoneOfPhone()) return;
    failing.delete(adapter);
    try {
      await showCurrent(adapter, signal);
      const to = dateKeyOf(new Date(), timeZone);
      const from = todayOnly ? to : addDays(to, -DAYS_BEFORE_TODAY);
      const samples = await adapter.readRange({ ownerId, metric: 'steps', from, to, timeZone });
      const changes = await withWorkoutOwnerLock(store, ownerId, async (store) => {
        signal.throwIfAborted();
        return syncHealthSamples(store, samples, timeZone);
      });
      await showCurrent(adapter, signal, changes > 0);
    } catch (error) {
      if (signal.aborted) return;
      failing.add(adapter);
      console.warn('[OVRA] סנכרון בריאות נכשל:', error);
    }
  }

  /** Never rejects. Resolves with false if the import failed. */
  async function importSteps({ todayOnly = false }: ImportOptions = {}): Promise<boolean> {
    const scope = getScope();
    if (!scope.isEnabled) return true;
    const { adapter } = scope;
    await queue.run(adapter, todayOnly, (pass) => importOnce(adapter, pass));
    return !failing.has(adapter);
  }

  return {
    importSteps,
    /** Imports, and shows the time of this sync even if it brought no new steps. */
    async syncHealth(options: ImportOptions = {}): Promise<boolean> {
      const signal = currentSignal();
      const done = await importSteps(options);
      if (done && !options.todayOnly) await showCurrent(getScope().adapter, signal, true);
      return done;
    },
  };
}
