import { getStore } from '@/store/get-store';
import type { Store } from '@/store/types';
import { forgetQuickActionConfigOf, keepQuickActionConfigOf } from './quick-action-config';
import { hideSmokingNotification, keepQuickActionsOf } from './quick-action-notification';

/** For deleting an owner's data: what could not be forgotten has to be known. */
export async function forgetQuickActionsOf(store: Store, ownerId: string): Promise<void> {
  await forgetQuickActionConfigOf(store, ownerId);
  await hideSmokingNotification();
}

/** From now on the buttons log for this account, or are gone. */
export async function handOverQuickActions(ownerId: string | null): Promise<void> {
  // First the record: as long as it is there, a press on its way may show the buttons again.
  const kept = getStore().then((store) => keepQuickActionConfigOf(store, ownerId));
  await Promise.allSettled([kept]);
  await keepQuickActionsOf(ownerId);
}
