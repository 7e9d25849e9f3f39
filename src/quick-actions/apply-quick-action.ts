import { z } from 'zod';
import { activityDateKeyOf, readActivityDayBoundary } from '@/sleep/activity-day';
import { addingCigarette } from '@/smoking/cigarette-log';
import { addingBeverage } from '@/store/beverages';
import { smokingNotificationReceiptKey, waterNotificationReceiptKey } from '@/store/keys';
import { inOwnersTurn } from '@/store/owners-turn';
import { ownerRecord, readRecord, recordChange } from '@/store/records';
import type { BeverageContainer } from '@/store/settings';
import type { Change, LockedStore, Store } from '@/store/types';
import type { QuickLogAction } from './quick-action';

/** The token of the last press that was written, for each kind: one does not hide the other. */
const receipts = {
  cigarette: ownerRecord(smokingNotificationReceiptKey, z.string(), 'text'),
  water: ownerRecord(waterNotificationReceiptKey, z.string(), 'text'),
};

export type Applied = 'logged' | 'duplicate' | 'wrong-owner';

/**
 * The phone may deliver a press more than once. Its receipt is written together with the entry, in
 * the owner's turn, so that neither is ever there without the other.
 */
async function applyOnce(
  store: Store,
  ownerId: string,
  receiptOf: (typeof receipts)[keyof typeof receipts],
  action: QuickLogAction,
  entry: (store: LockedStore) => Promise<{ changes: Change[] }>,
): Promise<Applied> {
  if (action.ownerId !== ownerId) return 'wrong-owner';
  return inOwnersTurn(store, ownerId, async (store) => {
    const receipt = receiptOf(ownerId);
    if ((await readRecord(store, receipt)) === action.token) return 'duplicate';
    const { changes } = await entry(store);
    await store.change([...changes, recordChange(receipt, action.token)]);
    return 'logged';
  });
}

export function applySmokingNotificationAction(
  store: Store,
  ownerId: string,
  timezone: string,
  action: QuickLogAction,
): Promise<Applied> {
  const at = new Date(action.tappedAt);
  return applyOnce(store, ownerId, receipts.cigarette, action, (store) =>
    addingCigarette(store, { ownerId, timezone, at }),
  );
}

/** Whoever drinks after midnight is still awake: it belongs to the day before. */
export function applyWaterNotificationAction(
  store: Store,
  ownerId: string,
  timezone: string,
  container: BeverageContainer,
  action: QuickLogAction,
): Promise<Applied> {
  const at = new Date(action.tappedAt);
  return applyOnce(store, ownerId, receipts.water, action, async (store) => {
    const boundary = await readActivityDayBoundary(store, ownerId, timezone, at);
    const date = activityDateKeyOf(at, timezone, boundary);
    return addingBeverage(store, { ownerId, date, container, at, timezone });
  });
}

/** For whom the buttons log, and what the glass of water is. */
export type QuickLog = { ownerId: string; timeZone: string; waterContainer: BeverageContainer };

export function applyQuickAction(
  store: Store,
  { ownerId, timeZone, waterContainer }: QuickLog,
  action: QuickLogAction,
): Promise<Applied> {
  return action.kind === 'water'
    ? applyWaterNotificationAction(store, ownerId, timeZone, waterContainer, action)
    : applySmokingNotificationAction(store, ownerId, timeZone, action);
}
