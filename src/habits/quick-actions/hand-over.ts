import { getStore } from '@/store/get-store';
import { keepSmokingBackgroundOf } from './quick-action-config';
import { keepSmokingNotificationOf } from './quick-action-notification';

/** From now on the buttons log for this account, or are gone. */
export async function handOverQuickActions(ownerId: string | null): Promise<void> {
  // First the record: as long as it is there, a press on its way may show the buttons again.
  const kept = getStore().then((store) => keepSmokingBackgroundOf(store, ownerId));
  await Promise.allSettled([kept]);
  await keepSmokingNotificationOf(ownerId);
}
