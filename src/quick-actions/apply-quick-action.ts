import { z } from 'zod';
import { activityDateKeyOf, readActivityDayBoundary } from '@/sleep/activity-day';
import { addingCigarette } from '@/smoking/cigarette-log';
import { prepareBeverage } from '@/store/beverages';
import { smokingNotificationReceiptKey, waterNotificationReceiptKey } from '@/store/keys';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { ownerRecord, readRecord, recordChange } from '@/store/records';
import type { BeverageContainer } from '@/store/settings';
import type { Change, LockedStore, Store } from '@/store/types';
import type { QuickLogAction } from './quick-action';

/** Each keeps the token of its last press that was written: one does not hide the other. */
const receiptOfCigarette = ownerRecord(smokingNotificationReceiptKey, z.string(), 'text');
const receiptOfWater = ownerRecord(waterNotificationReceiptKey, z.string(), 'text');

/**
 * The phone may deliver a press more than once. Its receipt is written together with the entry, in
 * the owner's turn, so that neither is ever there without the other.
 */
async function apply(
  store: Store,
  receipt: ReturnType<typeof receiptOfWater>,
  { ownerId, token, tappedAt }: QuickLogAction,
  entry: (store: LockedStore, at: Date) => Promise<{ changes: Change[] }>,
): Promise<'logged' | 'duplicate' | 'wrong-owner'> {
  if (receipt.ownerId !== ownerId) return 'wrong-owner';
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    if ((await readRecord(store, receipt)) === token) return 'duplicate';
    const { changes } = await entry(store, new Date(tappedAt));
    await store.change([...changes, recordChange(receipt, token)]);
    return 'logged';
  });
}

export const applySmokingNotificationAction = (
  store: Store,
  ownerId: string,
  timeZone: string,
  action: QuickLogAction,
) =>
  apply(store, receiptOfCigarette(ownerId), action, (store, at) =>
    addingCigarette(store, { ownerId, timezone: timeZone, at }),
  );

/** After midnight the glass belongs to the day that the owner has not ended yet. */
export const applyWaterNotificationAction = (
  store: Store,
  ownerId: string,
  timeZone: string,
  container: BeverageContainer,
  action: QuickLogAction,
) =>
  apply(store, receiptOfWater(ownerId), action, async (store, at) => {
    const boundary = await readActivityDayBoundary(store, ownerId, timeZone, at);
    const date = activityDateKeyOf(at, timeZone, boundary);
    return prepareBeverage(store, { ownerId, date, container, at, timezone: timeZone });
  });

/** For whom the buttons log, and what the glass of water is. */
type QuickLog = { ownerId: string; timeZone: string; waterContainer: BeverageContainer };

/** Whichever of them was pressed. */
export const applyQuickAction = (
  store: Store,
  { ownerId, timeZone, waterContainer }: QuickLog,
  action: QuickLogAction,
) =>
  action.kind === 'cigarette'
    ? applySmokingNotificationAction(store, ownerId, timeZone, action)
    : applyWaterNotificationAction(store, ownerId, timeZone, waterContainer, action);
