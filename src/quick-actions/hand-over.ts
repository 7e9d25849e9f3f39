import { logFailure } from '@/platform/log-failure';
import { getStore } from '@/store/get-store';
import type { Store } from '@/store/types';
import { clearQuickActionConfigOfOthers, forgetQuickActionConfigOf } from './quick-action-config';
import {
  hideSmokingNotification,
  hideSmokingNotificationOfOthers,
} from './quick-action-notification';

/** For the deletion of an owner's data. Rejects if the configuration could not be deleted. */
export async function forgetQuickActionsOf(store: Store, ownerId: string): Promise<void> {
  await forgetQuickActionConfigOf(store, ownerId);
  await hideSmokingNotification();
}

/** Removes the configuration and the notification of any other account than this one. */
export async function handOverQuickActions(ownerId: string | null): Promise<void> {
  // The configuration goes first: while it exists, a late press shows the notification again.
  await getStore()
    .then((store) => clearQuickActionConfigOfOthers(store, ownerId))
    .catch(logFailure('removing the quick actions of the previous account'));
  await hideSmokingNotificationOfOthers(ownerId);
}
