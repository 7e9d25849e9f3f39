import { dequal } from 'dequal';
import type { GroupRecord, MemberRecord } from '@/api/group-schemas';
import type { CallOptions, OwnedCallOptions } from '@/api/request';
import { type SharingSummary, type SharingVisibility, visibleSummary } from '@/api/sharing-schemas';
import { logFailure } from '@/platform/log-failure';
import { MINUTE_MS } from '@/platform/time-units';
import type { DateKey } from '@/store/days';
import type { MealPhotoPublisher } from './meal-photos';

/** Requests within this time share a pass. */
const SOONEST_MS = 2000;
const BETWEEN_PASSES_MS = 15_000;
const AFTER_A_FAILURE_MS = 30_000;
const GROUPS_VALID_MS = MINUTE_MS;

type Dependencies = {
  /** The owner who may share now, or null. */
  getCurrentOwnerId(): string | null;
  getCurrentDay(): DateKey;
  /** Null for an invalid timestamp. */
  dayForTimestamp(timestamp: string | null): DateKey | null;
  getMyGroups(options: CallOptions): Promise<GroupRecord[]>;
  getGroupMembers(groupId: string, options: CallOptions): Promise<MemberRecord[]>;
  buildSummary(ownerId: string, visibility: SharingVisibility): Promise<SharingSummary>;
  updateSummary(
    groupId: string,
    summary: SharingSummary,
    options: OwnedCallOptions,
  ): Promise<unknown>;
  syncMealPhotos?: MealPhotoPublisher;
  /** Called after something was uploaded for a group. */
  onUpdated?(groupId: string): void;
  now?(): number;
};

type Pass = {
  options: OwnedCallOptions;
  /** Checked after every `await`: false once the session has ended. */
  isCurrent(): boolean;
  fail(reason: unknown): undefined;
};

/**
 * Keeps the owner's numbers and meal photos in their groups up to date, one pass over all groups at a
 * time. The server's copy is replaced whenever it differs from this phone's record, so what was
 * deleted here disappears there.
 */
export class GroupSharingSync {
  private ownerId: string | null = null;
  private isForeground = false;
  /** Incremented by `stop`, which ends the passes of earlier generations. */
  private generation = 0;
  /** Counts the requests. */
  private revision = 0;
  /** Another pass is wanted. */
  private dirty = false;
  private running = false;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private controller: AbortController | null = null;
  private lastPassAt = Number.NEGATIVE_INFINITY;
  private retryNotBefore = Number.NEGATIVE_INFINITY;
  private groupsVersion = 0;
  private groupsCache: { groups: GroupRecord[]; fetchedAt: number } | null = null;
  private waiters: { revision: number; resolve(): void }[] = [];

  constructor(private readonly dependencies: Dependencies) {}

  /** Another owner, or a return to the foreground, ends the running pass and begins anew. */
  setSession(ownerId: string | null, isForeground: boolean) {
    if (ownerId === this.ownerId && isForeground === this.isForeground) return;
    if (ownerId === this.ownerId && !isForeground) return void this.leave();
    this.stop();
    this.ownerId = ownerId;
    this.isForeground = isForeground;
    void this.requestSync();
  }

  /**
   * Resolves when a pass that began after this call has ended, successfully or not, or when there is
   * no session or the application is in the background.
   */
  requestSync({ invalidateGroups = false } = {}): Promise<void> {
    if (!this.isForeground || !this.isCurrent()) return Promise.resolve();
    if (invalidateGroups) this.forgetGroups();
    this.revision += 1;
    this.dirty = true;
    const { revision } = this;
    const ended = new Promise<void>((resolve) => this.waiters.push({ revision, resolve }));
    this.schedule();
    return ended;
  }

  /**
   * Sends at once what has been requested, so that nothing hidden stays visible, and nothing after it.
   * Resolves when that has ended, successfully or not.
   */
  async leave(): Promise<void> {
    this.isForeground = false;
    this.clearTimer();
    this.schedule();
    const { revision, running } = this;
    if (running) await new Promise<void>((resolve) => this.waiters.push({ revision, resolve }));
  }

  stop() {
    this.generation += 1;
    this.ownerId = null;
    this.isForeground = false;
    this.dirty = false;
    this.running = false;
    this.controller?.abort();
    this.controller = null;
    this.clearTimer();
    this.lastPassAt = Number.NEGATIVE_INFINITY;
    this.retryNotBefore = Number.NEGATIVE_INFINITY;
    this.forgetGroups();
    this.resolveWaiters(this.revision);
  }

  private now = () => this.dependencies.now?.() ?? Date.now();

  private isCurrent(generation = this.generation, ownerId = this.ownerId): boolean {
    return (
      ownerId !== null &&
      generation === this.generation &&
      ownerId === this.ownerId &&
      ownerId === this.dependencies.getCurrentOwnerId()
    );
  }

  private forgetGroups() {
    this.groupsVersion += 1;
    this.groupsCache = null;
  }

  private resolveWaiters(revision: number) {
    const isServed = (waiter: { revision: number }) => waiter.revision <= revision;
    for (const waiter of this.waiters.filter(isServed)) waiter.resolve();
    this.waiters = this.waiters.filter((waiter) => !isServed(waiter));
  }

  private clearTimer() {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  private schedule() {
    if (this.timer !== undefined || this.running || !this.dirty || !this.isCurrent()) return;
    // Android stops timers while the application is left.
    if (!this.isForeground) return void this.flush();
    const earliest = Math.max(this.lastPassAt + BETWEEN_PASSES_MS, this.retryNotBefore);
    this.timer = setTimeout(
      () => {
        this.timer = undefined;
        void this.flush();
      },
      Math.max(SOONEST_MS, earliest - this.now()),
    );
  }

  private async flush() {
    const { generation, ownerId, revision } = this;
    if (ownerId === null || !this.isCurrent() || !this.dirty || this.running) return;
    this.running = true;
    this.dirty = false;
    this.lastPassAt = this.now();
    this.controller = new AbortController();
    const { signal } = this.controller;

    let hasFailed = false;
    const pass: Pass = {
      options: { signal, expectedOwnerId: ownerId },
      isCurrent: () => this.isCurrent(generation, ownerId),
      fail(reason) {
        if (!pass.isCurrent()) return;
        hasFailed = true;
        logFailure('updating what a group sees')(reason);
      },
    };
    for (const { id } of (await this.readGroups(signal).catch(pass.fail)) ?? []) {
      // The other groups are updated all the same.
      if (pass.isCurrent()) await this.updateGroup(id, pass).catch(pass.fail);
    }

    if (generation !== this.generation) return;
    this.running = false;
    this.controller = null;
    this.resolveWaiters(revision);
    this.retryNotBefore = hasFailed ? this.now() + AFTER_A_FAILURE_MS : Number.NEGATIVE_INFINITY;
    this.dirty ||= hasFailed && this.isForeground;
    this.schedule();
  }

  private async readGroups(signal: AbortSignal): Promise<GroupRecord[]> {
    const { groupsCache, groupsVersion } = this;
    if (groupsCache && this.now() - groupsCache.fetchedAt < GROUPS_VALID_MS) {
      return groupsCache.groups;
    }
    const groups = await this.dependencies.getMyGroups({ signal });
    if (groupsVersion === this.groupsVersion) this.groupsCache = { groups, fetchedAt: this.now() };
    return groups;
  }

  private async updateGroup(groupId: string, { options, isCurrent, fail }: Pass) {
    const { dependencies } = this;
    const { expectedOwnerId: ownerId, signal } = options;
    const members = await dependencies.getGroupMembers(groupId, { signal });
    if (!isCurrent()) return;
    const { sharing, mealPhotos } = members.find(({ userId }) => userId === ownerId) ?? {};
    if (!sharing || !Object.values(sharing.visibility).includes(true)) return;
    const { visibility } = sharing;

    if (visibility.meals) {
      const publishing = dependencies.syncMealPhotos?.(groupId, mealPhotos, options);
      const isPublished = await publishing?.catch(fail);
      if (!isCurrent()) return;
      if (isPublished) dependencies.onUpdated?.(groupId);
    }

    const day = dependencies.getCurrentDay();
    const summary = visibleSummary(
      await dependencies.buildSummary(ownerId, visibility),
      visibility,
    );
    if (!isCurrent()) return;
    // Past midnight, the numbers may belong to either day.
    const isSameDay = () => dependencies.getCurrentDay() === day;
    // Also compares hidden numbers: if the server still has any, they have to be cleared.
    const known = { mealCaloriesToday: null, mealCaloriesCompleteToday: null, ...sharing.summary };
    const isUpToDate =
      dependencies.dayForTimestamp(sharing.updatedAt) === day && dequal(known, summary);
    if (isSameDay() && !isUpToDate) {
      await dependencies.updateSummary(groupId, summary, options);
      if (!isCurrent()) return;
      dependencies.onUpdated?.(groupId);
    }
    this.dirty ||= !isSameDay();
  }
}
