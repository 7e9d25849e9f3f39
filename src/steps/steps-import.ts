import type { OwnerScope } from '@/screen/owner-scope';
import { addDays, dateKeyOf, timeZoneOfPhone } from '@/store/days';
import { syncHealthSamples } from '@/store/health-samples';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { readSteps } from './read-steps';
import { HealthSyncQueue } from './sync-queue';
import type { HealthAdapter, HealthStatus } from './types';

const DAYS_BEFORE_TODAY = 29;

/** Whose steps are counted, and from where. */
export type StepsOwner = Pick<
  OwnerScope,
  'store' | 'ownerId' | 'isDemo' | 'accountOwnerId' | 'isOpen' | 'timeZone'
> & { adapter: HealthAdapter };

type Ports = {
  now(): StepsOwner;
  /** To be asked after every wait: whether all is as it was when the work began. */
  whileUnchanged(): () => boolean;
  /** That the latest reading is newer draws nothing by itself, unless it `isAsked`. */
  showStatus(adapter: HealthAdapter, status: HealthStatus, isAsked?: boolean): void;
};

type ImportOptions = { todayOnly?: boolean };

/** Brings the steps from their source into the record, one import at a time. */
export function createStepsImport({ now, whileUnchanged, showStatus }: Ports) {
  const queue = new HealthSyncQueue();
  /** Sources whose latest import went wrong. */
  const failing = new WeakSet<HealthAdapter>();

  const mayCount = ({ isDemo, accountOwnerId }: StepsOwner) => isDemo || accountOwnerId !== null;

  async function tellTime(adapter: HealthAdapter, isCurrent: () => boolean, isAsked = true) {
    if (!isCurrent()) return;
    const status = await adapter.getStatus();
    if (isCurrent()) showStatus(adapter, status, isAsked);
  }

  async function importOnce(adapter: HealthAdapter, todayOnly: boolean) {
    const owner = now();
    const { store, ownerId, timeZone } = owner;
    const isCurrent = whileUnchanged();
    if (owner.adapter !== adapter || !mayCount(owner)) return;
    // After a flight the days follow the phone's clock in a moment, and everything is read by it.
    if (!owner.isDemo && timeZone !== timeZoneOfPhone()) return;
    failing.delete(adapter);
    try {
      const status = await adapter.getStatus();
      if (!isCurrent()) return;
      showStatus(adapter, status);

      const to = dateKeyOf(new Date(), timeZone);
      const from = todayOnly ? to : addDays(to, -DAYS_BEFORE_TODAY);
      const samples = await readSteps(store, adapter, { ownerId, from, to, timeZone });
      const news = await withWorkoutOwnerLock(store, ownerId, async (store) =>
        isCurrent() ? syncHealthSamples(store, samples, timeZone) : 0,
      );
      await tellTime(adapter, isCurrent, news > 0);
    } catch (error) {
      failing.add(adapter);
      console.warn('[OVRA] סנכרון בריאות נכשל:', error);
    }
  }

  /** Never rejects, since most of it runs without a tap; false tells whoever asked of a failure. */
  async function importSteps({ todayOnly = false }: ImportOptions = {}): Promise<boolean> {
    const owner = now();
    if (!mayCount(owner)) return true;
    const { adapter } = owner;
    await queue.run(adapter, todayOnly, (pass) => importOnce(adapter, pass));
    return !failing.has(adapter);
  }

  return {
    importSteps,
    /** The same for somebody who looks on, and wants to see when it was. */
    async syncHealth(options: ImportOptions = {}): Promise<boolean> {
      const isCurrent = whileUnchanged();
      const done = await importSteps(options);
      if (done && !options.todayOnly) await tellTime(now().adapter, isCurrent);
      return done;
    },
  };
}
