import { z } from 'zod';
import { type MemberSharing, receivedSummary, type SharingSummary } from '@/api/sharing-schemas';
import type { DateKey } from '@/store/days';
import { GROUP_NUMBERS, MEMBER_SHARE_KEYS, type SharingSwitch } from '@/store/group-numbers';
import { sentToGroupsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { isSharedOn, sameSummary, withheldNumbers } from './sharing-summary';

/** What each group has heard from this very phone on that day. */
const sentToGroups = ownerRecord(
  sentToGroupsKey,
  z.object({ date: z.string(), groups: z.record(z.string(), receivedSummary) }),
);

export type GroupDay = {
  store: Store;
  ownerId: string;
  groupId: string;
  date: DateKey;
  timeZone: string;
};

export type GroupNews = {
  /** What the group is to see. */
  summary: SharingSummary;
  /** What of it this phone says. */
  said: SharingSummary;
  /** False when the group sees just that already. */
  isNews: boolean;
};

/** To know nothing is less than to know of 0. */
const valuesOf = (summary: SharingSummary, key: SharingSwitch) =>
  GROUP_NUMBERS.filter((number) => number.switch === key).map(({ name }) =>
    Number(summary[name] ?? -1),
  );

/** Which of the two says more, by the first number in which they differ. */
function compare(one: SharingSummary, other: SharingSummary, key: SharingSwitch): number {
  const others = valuesOf(other, key);
  return (
    valuesOf(one, key)
      .map((value, index) => value - (others[index] ?? 0))
      .find((difference) => difference !== 0) ?? 0
  );
}

/**
 * What a group is to see of an owner who may have several phones. This one speaks up where it knows
 * more than the group does, and where something was taken back on it. Elsewhere the group keeps what
 * another phone has told it.
 */
export async function withOtherPhones(
  { store, ownerId, groupId, date, timeZone }: GroupDay,
  own: SharingSummary,
  shown: MemberSharing | undefined,
): Promise<GroupNews> {
  if (!shown || !isSharedOn(date, shown.updatedAt, timeZone)) {
    return { summary: own, said: own, isNews: true };
  }
  const sent = await readRecord(store, sentToGroups(ownerId));
  const before: SharingSummary = (sent?.date === date && sent.groups[groupId]) || {};
  const isOwn = (key: SharingSwitch) =>
    compare(own, shown.summary, key) >= 0 || compare(own, before, key) < 0;
  const ownSwitches = MEMBER_SHARE_KEYS.filter(isOwn);
  const withheld = await withheldNumbers(store, ownerId);

  const ownOr = (others: SharingSummary): SharingSummary =>
    Object.fromEntries(
      GROUP_NUMBERS.map(({ name, switch: key }) => [
        name,
        (ownSwitches.includes(key) ? own : others)[name] ?? null,
      ]),
    );
  const nothing = Object.fromEntries([...withheld].map((name) => [name, null]));
  const summary = { ...ownOr(shown.summary), ...nothing };
  return { summary, said: ownOr(before), isNews: !sameSummary(shown.summary, summary) };
}

/** To be called once the group has heard it. */
export async function rememberSaid(
  { store, ownerId, groupId, date }: GroupDay,
  said: SharingSummary,
): Promise<void> {
  await changeRecord(store, sentToGroups(ownerId), (known) => ({
    date,
    groups: { ...(known?.date === date ? known.groups : {}), [groupId]: said },
  }));
}
