import { z } from 'zod';
import { type MemberSharing, receivedSummary, type SharingSummary } from '@/api/sharing-schemas';
import type { DateKey } from '@/store/days';
import { GROUP_NUMBERS, MEMBER_SHARE_KEYS, type SharingSwitch } from '@/store/group-numbers';
import { sentToGroupsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { isSharedOn, sameSummary, withheldNumbers } from './sharing-summary';

/** The summary that this phone has sent to each group on that day. */
const sentSummaries = z.object({
  date: z.string(),
  groups: z.record(z.string(), receivedSummary),
});
const sentToGroups = ownerRecord(sentToGroupsKey, sentSummaries);

/** The numbers of a summary that still hold on a later day. */
const onLaterDays = (summary: SharingSummary): SharingSummary =>
  Object.fromEntries(
    GROUP_NUMBERS.filter(({ ofAllDays }) => ofAllDays).map(({ name }) => [name, summary[name]]),
  );

/** What this phone has sent to each group, as far as it still holds on that day. */
function sentUntil(
  date: DateKey,
  sent: z.output<typeof sentSummaries> | null,
): Record<string, SharingSummary> {
  if (!sent) return {};
  if (sent.date === date) return sent.groups;
  const groups = Object.entries(sent.groups);
  return Object.fromEntries(groups.map(([id, summary]) => [id, onLaterDays(summary)]));
}

export type GroupDay = {
  store: Store;
  ownerId: string;
  groupId: string;
  date: DateKey;
  timeZone: string;
};

export type MergedSummary = {
  /** The numbers that the group should see. */
  summary: SharingSummary;
  /** What this phone has contributed so far: needed for the next merge. */
  reported: SharingSummary;
  /** False when the group already sees this summary. */
  hasChanged: boolean;
};

/** The numbers of a switch, for `compare`. An unknown number ranks below 0. */
const valuesOf = (summary: SharingSummary, key: SharingSwitch) =>
  GROUP_NUMBERS.filter((number) => number.switch === key).map(({ name }) =>
    Number(summary[name] ?? -1),
  );

/** Positive when `one` is larger in the first number that differs, as in `Array.sort`. */
function compare(one: SharingSummary, other: SharingSummary, key: SharingSwitch): number {
  const others = valuesOf(other, key);
  return (
    valuesOf(one, key)
      .map((value, index) => value - (others[index] ?? 0))
      .find((difference) => difference !== 0) ?? 0
  );
}

/**
 * Merges this phone's numbers with those that the owner's other phones have sent to the group. For
 * each switch, this phone's numbers win when they are larger than the group's, or smaller than
 * those it has sent before, because something was deleted here. Otherwise the group's numbers stay.
 */
export async function mergeWithOtherPhones(
  { store, ownerId, groupId, date, timeZone }: GroupDay,
  own: SharingSummary,
  shown: MemberSharing | undefined,
): Promise<MergedSummary> {
  if (!shown) return { summary: own, reported: own, hasChanged: true };
  const isOfToday = isSharedOn(date, shown.updatedAt, timeZone);
  const others = isOfToday ? shown.summary : onLaterDays(shown.summary);
  const sent = sentUntil(date, await readRecord(store, sentToGroups(ownerId)));
  const before = sent[groupId] ?? {};
  const isOwn = (key: SharingSwitch) =>
    compare(own, others, key) >= 0 || compare(own, before, key) < 0;
  const ownSwitches = MEMBER_SHARE_KEYS.filter(isOwn);
  const withheld = await withheldNumbers(store, ownerId);

  const ownOr = (other: SharingSummary): SharingSummary =>
    Object.fromEntries(
      GROUP_NUMBERS.map(({ name, switch: key }) => [
        name,
        (ownSwitches.includes(key) ? own : other)[name] ?? null,
      ]),
    );
  const hidden = Object.fromEntries([...withheld].map((name) => [name, null]));
  const summary = { ...ownOr(others), ...hidden };
  const hasChanged = !isOfToday || !sameSummary(shown.summary, summary);
  return { summary, reported: ownOr(before), hasChanged };
}

/** Call this once the server has accepted the summary. */
export async function saveReportedSummary(
  { store, ownerId, groupId, date }: GroupDay,
  reported: SharingSummary,
): Promise<void> {
  await changeRecord(store, sentToGroups(ownerId), (known) => ({
    date,
    groups: { ...sentUntil(date, known), [groupId]: reported },
  }));
}
