import { dequal } from 'dequal';
import type { GroupRecord, MemberRecord } from '@/api/group-schemas';
import { getGroupMembers, getMyGroups } from '@/api/groups';
import { updateGroupSharingSummary } from '@/api/sharing';
import { watchSharingChanges } from '@/api/sharing-changes';
import { NOTHING_SHARED, type SharingSummary, type SharingVisibility } from '@/api/sharing-schemas';
import { type DateKey, dateKeyOf } from '@/store/days';
import type { Store } from '@/store/types';
import {
  type MealPhotoPublisher,
  mealsEligibleForGroupPhotos,
  type SharedPhoto,
} from './meal-photos';
import { type GroupDay, type GroupNews, rememberSaid, withOtherPhones } from './several-phones';
import { groupSharingSummary } from './sharing-summary';
import { type SyncOutcome, scheduleSyncs } from './sync-schedule';

type SharedDay = { date: DateKey; summary: SharingSummary; photos: SharedPhoto[] };

type Sharing = {
  store: Store;
  ownerId: string;
  timeZone: string;
  publishPhotos: MealPhotoPublisher;
  /** A group sees something new of the owner. */
  onUpdated: () => void;
};

/**
 * Keeps what the owner's groups see of them up to date, from now until `stop`: while this owner has
 * the application in front. Each group gets what the owner has chosen for it and nothing else, and
 * the server is asked only when there is something new to send.
 */
export function startGroupSharing(sharing: Sharing) {
  const { store, ownerId, timeZone, publishPhotos, onUpdated } = sharing;
  const ending = new AbortController();
  const { signal } = ending;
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
    // What was read around midnight is of neither day.
    return date === today() ? { date, summary, photos } : readDay(visibility);
  }

  async function hasNews(groupId: string): Promise<boolean> {
    const known = sent.get(groupId);
    return !known || !dequal(await readDay(known.visibility), known.day);
  }

  async function sendSummary(day: GroupDay, { summary, said, isNews }: GroupNews) {
    if (isNews) await updateGroupSharingSummary(day.groupId, summary, own);
    await rememberSaid(day, said);
    return isNews;
  }

  async function sendPhotos(
    groupId: string,
    { date, photos }: SharedDay,
    member: MemberRecord,
    permit: AbortSignal,
  ) {
    if (!member.sharing?.visibility.meals) return false;
    // Another phone of theirs takes away the photos of its own meals.
    const shown = member.mealPhotos?.date === date ? member.mealPhotos.photos : [];
    const id = shown.map(({ mealId }) => mealId);
    const meals = await store.all('meal', { where: { id }, columns: ['id'] });
    const others = shown.filter(({ mealId }) => !meals.some((meal) => meal.id === mealId));
    const isCurrent = async () => {
      const isAsBefore = dequal(await mealsEligibleForGroupPhotos(store, ownerId, date), photos);
      return isAsBefore && !permit.aborted && !signal.aborted && date === today();
    };
    return publishPhotos(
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
    const news = await withOtherPhones(groupDay, day.summary, member?.sharing);
    // The next sync sends what is being chosen now.
    if (permit.aborted) return;
    if (member && Object.values(visibility).includes(true)) {
      // Neither waits for the other to succeed.
      const results = await Promise.allSettled([
        sendPhotos(groupId, day, member, permit),
        sendSummary(groupDay, news),
      ]);
      if (results.some((part) => part.status === 'fulfilled' && part.value)) onUpdated();
      const failed = results.find((part) => part.status === 'rejected');
      if (failed) throw failed.reason;
    }
    // A choice that came meanwhile has kept photos back.
    if (!permit.aborted) sent.set(groupId, { visibility, day });
  }

  async function updateGroups(afresh: boolean): Promise<SyncOutcome> {
    if (afresh) {
      groups = null;
      sent.clear();
    }
    let outcome: SyncOutcome = groups ? 'quiet' : 'done';
    groups ??= await getMyGroups({ signal });
    for (const { id } of groups) {
      try {
        if (!(await hasNews(id))) continue;
        if (outcome === 'quiet') outcome = 'done';
        await updateGroup(id);
      } catch {
        outcome = 'failed';
      }
    }
    // The owner may have left a group.
    if (outcome === 'failed') groups = null;
    return outcome;
  }

  return { request: scheduleSyncs(updateGroups, signal), stop: () => ending.abort() };
}

export type GroupSharing = ReturnType<typeof startGroupSharing>;
