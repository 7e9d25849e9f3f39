import { dequal } from 'dequal';
import type { GroupRecord, MemberRecord } from '@/api/group-schemas';
import { getGroupMembers, getMyGroups } from '@/api/groups';
import { updateGroupSharingSummary } from '@/api/sharing';
import { sharingPermit } from '@/api/sharing-choices';
import type { SharingSummary, SharingVisibility } from '@/api/sharing-schemas';
import { type DateKey, dateKeyOf } from '@/store/days';
import type { Store } from '@/store/types';
import { type MealPhotoPublisher, readSharedPhotos, type SharedPhoto } from './meal-photos';
import { type Outcome, startPasses } from './passes';
import {
  groupSharingSummary,
  isEventful,
  isSameSummary,
  isSharedOn,
  NOTHING_SHARED,
} from './sharing-summary';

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
 * the application in front. Each group is told what the owner has chosen for it and nothing else,
 * and the server is asked only when there is something new to tell.
 */
export function startGroupSharing(sharing: Sharing) {
  const { store, ownerId, timeZone, publishPhotos, onUpdated } = sharing;
  const ending = new AbortController();
  const { signal } = ending;
  const own = { signal, expectedOwnerId: ownerId };
  const today = () => dateKeyOf(new Date(), timeZone);

  let groups: GroupRecord[] | null = null;
  const told = new Map<string, { visibility: SharingVisibility; day: SharedDay }>();

  async function readDay(visibility: SharingVisibility): Promise<SharedDay> {
    const date = today();
    const [summary, photos] = await Promise.all([
      groupSharingSummary(store, ownerId, date, timeZone, visibility),
      visibility.meals ? readSharedPhotos(store, ownerId, date) : [],
    ]);
    // What was read around midnight is of neither day.
    return date === today() ? { date, summary, photos } : readDay(visibility);
  }

  async function hasNews(groupId: string): Promise<boolean> {
    const known = told.get(groupId);
    return !known || !dequal(await readDay(known.visibility), known.day);
  }

  async function sendSummary(groupId: string, { date, summary }: SharedDay, member: MemberRecord) {
    const { sharing } = member;
    if (sharing && isSharedOn(date, sharing.updatedAt, timeZone)) {
      // A phone that lay in a drawer does not speak against the one that its owner carries.
      const knowsLess = !told.has(groupId) && isEventful(sharing.summary) && !isEventful(summary);
      if (knowsLess || isSameSummary(sharing.summary, summary)) return false;
    }
    await updateGroupSharingSummary(groupId, summary, own);
    return true;
  }

  async function sendPhotos(
    groupId: string,
    { date, photos }: SharedDay,
    member: MemberRecord,
    isPermitted: () => boolean,
  ) {
    if (!member.sharing?.visibility.meals) return false;
    // Another phone of theirs takes away the photos of its own meals.
    const shown = member.mealPhotos?.photos.map(({ mealId }) => mealId) ?? [];
    if (photos.length === 0 && (await store.count('meal', { id: shown })) === 0) return false;
    const isCurrent = async () => {
      const isAsBefore = dequal(await readSharedPhotos(store, ownerId, date), photos);
      return isAsBefore && isPermitted() && !signal.aborted && date === today();
    };
    return publishPhotos({ groupId, date, photos, shown: member.mealPhotos, isCurrent }, own);
  }

  async function tell(groupId: string): Promise<void> {
    const isPermitted = sharingPermit();
    const members = await getGroupMembers(groupId, { signal });
    const member = members.find(({ userId }) => userId === ownerId);
    const visibility = member?.sharing?.visibility ?? NOTHING_SHARED;
    const day = await readDay(visibility);
    // The next pass tells what is being chosen now.
    if (!isPermitted()) return;
    if (member && Object.values(visibility).includes(true)) {
      // Neither waits for the other to succeed.
      const sent = await Promise.allSettled([
        sendPhotos(groupId, day, member, isPermitted),
        sendSummary(groupId, day, member),
      ]);
      if (sent.some((part) => part.status === 'fulfilled' && part.value)) onUpdated();
      const failed = sent.find((part) => part.status === 'rejected');
      if (failed) throw failed.reason;
    }
    told.set(groupId, { visibility, day });
  }

  async function tellAll(afresh: boolean): Promise<Outcome> {
    if (afresh) {
      groups = null;
      told.clear();
    }
    let outcome: Outcome = groups ? 'quiet' : 'done';
    groups ??= await getMyGroups({ signal });
    for (const { id } of groups) {
      try {
        if (!(await hasNews(id))) continue;
        if (outcome === 'quiet') outcome = 'done';
        await tell(id);
      } catch {
        outcome = 'failed';
      }
    }
    // The owner may have left a group.
    if (outcome === 'failed') groups = null;
    return outcome;
  }

  const { request, stop } = startPasses(tellAll);
  return {
    request,
    stop() {
      ending.abort();
      stop();
    },
  };
}

export type GroupSharing = ReturnType<typeof startGroupSharing>;
