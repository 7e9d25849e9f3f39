import { dequal } from 'dequal';
import type { GroupRecord, MemberRecord } from '@/api/group-schemas';
import { getGroupMembers, getMyGroups } from '@/api/groups';
import { updateGroupSharingSummary } from '@/api/sharing';
import { watchSharingChanges } from '@/api/sharing-changes';
import { NOTHING_SHARED, type SharingSummary, type SharingVisibility } from '@/api/sharing-schemas';
import { logFailure } from '@/platform/log-failure';
import { type DateKey, dateKeyOf } from '@/store/days';
import type { Store } from '@/store/types';
import {
  type MealPhotoPublisher,
  mealsEligibleForGroupPhotos,
  type SharedPhoto,
} from './meal-photos';
import {
  type GroupDay,
  type MergedSummary,
  mergeWithOtherPhones,
  saveReportedSummary,
} from './merge-summaries';
import { groupSharingSummary } from './sharing-summary';
import { type SyncOutcome, scheduleSyncs } from './sync-schedule';

type SharedDay = { date: DateKey; summary: SharingSummary; photos: SharedPhoto[] };

type Sharing = {
  store: Store;
  ownerId: string;
  timeZone: string;
  syncMealPhotos: MealPhotoPublisher;
  /** Called after something was uploaded for a group. */
  onUpdated: () => void;
};

/**
 * Keeps the owner's numbers and meal photos in their groups up to date until `stop` is called. Runs
 * while the application is in the foreground. Each group receives only what the owner has chosen
 * for it, and the server is contacted only when there is something new to send.
 */
export function startGroupSharingSync(sharing: Sharing) {
  const { store, ownerId, timeZone, syncMealPhotos, onUpdated } = sharing;
  const controller = new AbortController();
  const { signal } = controller;
  const own = { signal, expectedOwnerId: ownerId };
  const today = () => dateKeyOf(new Date(), timeZone);

  let groups: GroupRecord[] | null = null;
  const sent = new Map<string, { visibility: SharingVisibility; day: SharedDay }>();

  async function readDay(visibility: SharingVisibility): Promise<SharedDay> {
    const date = today();
    const [summary, photos] = await Promise.all([
      groupSharingSummary(store, ownerId, date, timeZone, visibility),
      visibility.meals ? mealsEligibleForGroupPhotos(store, ownerId, date) : [],
    ]);
    // Read again when midnight passed meanwhile: the numbers may belong to either day.
    return date === today() ? { date, summary, photos } : readDay(visibility);
  }

  async function hasChanges(groupId: string): Promise<boolean> {
    const last = sent.get(groupId);
    return !last || !dequal(await readDay(last.visibility), last.day);
  }

  async function sendSummary(day: GroupDay, { summary, reported, hasChanged }: MergedSummary) {
    if (hasChanged) await updateGroupSharingSummary(day.groupId, summary, own);
    await saveReportedSummary(day, reported);
    return hasChanged;
  }

  async function sendPhotos(
    groupId: string,
    { date, photos }: SharedDay,
    member: MemberRecord,
    permit: AbortSignal,
  ) {
    if (!member.sharing?.visibility.meals) return false;
    // Photos of meals that this phone does not know are managed by the owner's other phone.
    const shown = member.mealPhotos?.date === date ? member.mealPhotos.photos : [];
    const id = shown.map(({ mealId }) => mealId);
    const meals = await store.all('meal', { where: { id }, columns: ['id'] });
    const others = shown.filter(({ mealId }) => !meals.some((meal) => meal.id === mealId));
    const isCurrent = async () => {
      const isAsBefore = dequal(await mealsEligibleForGroupPhotos(store, ownerId, date), photos);
      return isAsBefore && !permit.aborted && !signal.aborted && date === today();
    };
    return syncMealPhotos(
      { groupId, date, photos, others, shown: member.mealPhotos, isCurrent },
      own,
    );
  }

  async function updateGroup(groupId: string): Promise<void> {
    const permit = watchSharingChanges();
    const members = await getGroupMembers(groupId, { signal });
    const member = members.find(({ userId }) => userId === ownerId);
    const visibility = member?.sharing?.visibility ?? NOTHING_SHARED;
    const day = await readDay(visibility);
    const groupDay = { store, ownerId, groupId, date: day.date, timeZone };
    const merged = await mergeWithOtherPhones(groupDay, day.summary, member?.sharing);
    // The owner is changing what is shared: the next sync sends the result.
    if (permit.aborted) return;
    if (member && Object.values(visibility).includes(true)) {
      // If one of them fails, the other is still sent.
      const results = await Promise.allSettled([
        sendPhotos(groupId, day, member, permit),
        sendSummary(groupDay, merged),
      ]);
      if (results.some((part) => part.status === 'fulfilled' && part.value)) onUpdated();
      const failed = results.find((part) => part.status === 'rejected');
      if (failed) throw failed.reason;
    }
    // Photos were held back if the choice has changed meanwhile: then the next sync tries again.
    if (!permit.aborted) sent.set(groupId, { visibility, day });
  }

  async function updateGroups(force: boolean): Promise<SyncOutcome> {
    if (force) {
      groups = null;
      sent.clear();
    }
    let outcome: SyncOutcome = groups ? 'unchanged' : 'done';
    groups ??= await getMyGroups({ signal });
    for (const { id } of groups) {
      try {
        if (!(await hasChanges(id))) continue;
        if (outcome === 'unchanged') outcome = 'done';
        await updateGroup(id);
      } catch (reason) {
        if (!signal.aborted) logFailure('updating what a group sees')(reason);
        outcome = 'failed';
      }
    }
    // The failure may be due to a group that the owner has left.
    if (outcome === 'failed') groups = null;
    return outcome;
  }

  return { requestSync: scheduleSyncs(updateGroups, signal), stop: () => controller.abort() };
}

export type GroupSharingSync = ReturnType<typeof startGroupSharingSync>;
