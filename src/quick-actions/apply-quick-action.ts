import { z } from 'zod';
import { activityDateKeyOf, readActivityDayBoundary } from '@/sleep/activity-day';
import { addingCigarette } from '@/smoking/cigarette-log';
import { prepareBeverage } from '@/store/beverages';
import { timeZoneOfPhone } from '@/store/days';
import { smokingNotificationReceiptKey, waterNotificationReceiptKey } from '@/store/keys';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { ownerRecord, readRecord, recordChange } from '@/store/records';
import type { BeverageContainer } from '@/store/settings';
import type { Change, LockedStore, Store } from '@/store/types';
import type { QuickLogAction } from './quick-action';

/** The token of the last press that was logged, separately for each kind. */
const receiptOfCigarette = ownerRecord(smokingNotificationReceiptKey, z.string(), 'text');
const receiptOfWater = ownerRecord(waterNotificationReceiptKey, z.string(), 'text');

/**
 * Logs a press once, even if the phone delivers it several times: its token is stored in the same
 * transaction as the entry.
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

/** After midnight, a drink counts for the day before until the owner's next day begins. */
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

/** The owner for whom the buttons log, and the container that the water button adds. */
type QuickLog = { ownerId: string; waterContainer: BeverageContainer };

/**
 * Logs a cigarette or a drink, depending on the pressed button. Dated in the phone's time zone: that of
 * the profile follows a journey only when the application is opened.
 */
export const applyQuickAction = (
  store: Store,
  { ownerId, waterContainer }: QuickLog,
  action: QuickLogAction,
) =>
  action.kind === 'cigarette'
    ? applySmokingNotificationAction(store, ownerId, timeZoneOfPhone(), action)
    : applyWaterNotificationAction(store, ownerId, timeZoneOfPhone(), waterContainer, action);
