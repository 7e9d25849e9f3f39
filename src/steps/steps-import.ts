import type { OwnerScope } from '@/screen/owner-scope';
import { addDays, dateKeyOf, timeZoneOfPhone } from '@/store/days';
import { syncHealthSamples } from '@/store/health-samples';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { readSteps } from './read-steps';
import { HealthSyncQueue } from './sync-queue';
import type { HealthAdapter, HealthStatus } from './types';

const DAYS_BEFORE_TODAY = 29;

/** The open record and the source of its steps. */
export type StepsScope = Pick<
  OwnerScope,
  'store' | 'ownerId' | 'isDemo' | 'accountOwnerId' | 'isOpen' | 'timeZone'
> & { adapter: HealthAdapter };

type Dependencies = {
  getScope(): StepsScope;
  /** Returns a check to repeat after each `await`: false once the owner or source has changed. */
  createCurrentCheck(): () => boolean;
  /** Ignores a status that differs only in its time of the last sync, unless `force` is set. */
  showStatus(adapter: HealthAdapter, status: HealthStatus, force?: boolean): void;
};

type ImportOptions = { todayOnly?: boolean };

/** Imports steps from their source into the record, one import at a time. */
export function createStepsImport({ getScope, createCurrentCheck, showStatus }: Dependencies) {
  const queue = new HealthSyncQueue();
  /** Sources whose latest import failed. */
  const failing = new WeakSet<HealthAdapter>();

  const canImport = ({ isDemo, accountOwnerId }: StepsScope) => isDemo || accountOwnerId !== null;

  async function reportSync(adapter: HealthAdapter, isCurrent: () => boolean, force = true) {
    if (!isCurrent()) return;
    const status = await adapter.getStatus();
    if (isCurrent()) showStatus(adapter, status, force);
  }

  async function importOnce(adapter: HealthAdapter, todayOnly: boolean) {
    const scope = getScope();
    const { store, ownerId, timeZone } = scope;
    const isCurrent = createCurrentCheck();
    if (scope.adapter !== adapter || !canImport(scope)) return;
    // The phone has just changed its time zone. The scope follows, and imports with a new adapter.
    if (!scope.isDemo && timeZone !== timeZoneOfPhone()) return;
    failing.delete(adapter);
    try {
      const status = await adapter.getStatus();
      if (!isCurrent()) return;
      showStatus(adapter, status);

      const to = dateKeyOf(new Date(), timeZone);
      const from = todayOnly ? to : addDays(to, -DAYS_BEFORE_TODAY);
      const samples = await readSteps(store, adapter, { ownerId, from, to, timeZone });
      const changes = await withWorkoutOwnerLock(store, ownerId, async (store) =>
        isCurrent() ? syncHealthSamples(store, samples, timeZone) : 0,
      );
      await reportSync(adapter, isCurrent, changes > 0);
    } catch (error) {
      failing.add(adapter);
      console.warn('[OVRA] סנכרון בריאות נכשל:', error);
    }
  }

  /** Never rejects. Resolves with false if the import failed. */
  async function importSteps({ todayOnly = false }: ImportOptions = {}): Promise<boolean> {
    const scope = getScope();
    if (!canImport(scope)) return true;
    const { adapter } = scope;
    await queue.run(adapter, todayOnly, (pass) => importOnce(adapter, pass));
    return !failing.has(adapter);
  }

  return {
    importSteps,
    /** Imports, and shows the time of this sync even if it brought no new steps. */
    async syncHealth(options: ImportOptions = {}): Promise<boolean> {
      const isCurrent = createCurrentCheck();
      const done = await importSteps(options);
      if (done && !options.todayOnly) await reportSync(getScope().adapter, isCurrent);
      return done;
    },
  };
}
