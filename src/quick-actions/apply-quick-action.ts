import { z } from 'zod';
import { activityDateKeyOf, readActivityDayBoundary } from '@/sleep/activity-day';
import { addingCigarette } from '@/smoking/cigarette-log';
import { addingBeverage } from '@/store/beverages';
import { smokingNotificationReceiptKey, waterNotificationReceiptKey } from '@/store/keys';
import { withOwnerLock } from '@/store/owner-lock';
import { ownerRecord, readRecord, recordChange } from '@/store/records';
import type { BeverageContainer } from '@/store/settings';
import type { Change, LockedStore, Store } from '@/store/types';
import type { QuickLogAction } from './quick-action';

/** For whom the buttons log, and what the glass of water is. */
type QuickLog = { ownerId: string; timeZone: string; waterContainer: BeverageContainer };

type Entry = (store: LockedStore, log: QuickLog, at: Date) => Promise<{ changes: Change[] }>;

const cigarette: Entry = (store, { ownerId, timeZone }, at) =>
  addingCigarette(store, { ownerId, timezone: timeZone, at });

/** After midnight it belongs to the day that the owner has not ended yet. */
const water: Entry = async (store, { ownerId, timeZone, waterContainer: container }, at) => {
  const boundary = await readActivityDayBoundary(store, ownerId, timeZone, at);
  const date = activityDateKeyOf(at, timeZone, boundary);
  return addingBeverage(store, { ownerId, date, container, at, timezone: timeZone });
};

/** Each keeps the token of its last press that was written: one does not hide the other. */
const KINDS = {
  cigarette: {
    entry: cigarette,
    receiptOf: ownerRecord(smokingNotificationReceiptKey, z.string(), 'text'),
  },
  water: { entry: water, receiptOf: ownerRecord(waterNotificationReceiptKey, z.string(), 'text') },
};

/**
 * The phone may deliver a press more than once. Its receipt is written together with the entry, in
 * the owner's turn, so that neither is ever there without the other.
 */
export function applyQuickAction(
  store: Store,
  log: QuickLog,
  { kind, token, tappedAt }: QuickLogAction,
): Promise<'logged' | 'duplicate'> {
  const { entry, receiptOf } = KINDS[kind];
  const receipt = receiptOf(log.ownerId);
  return withOwnerLock(store, log.ownerId, async (store) => {
    if ((await readRecord(store, receipt)) === token) return 'duplicate';
    const { changes } = await entry(store, log, new Date(tappedAt));
    await store.change([...changes, recordChange(receipt, token)]);
    return 'logged';
  });
}
