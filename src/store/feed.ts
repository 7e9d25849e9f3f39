import { withWorkoutOwnerLock } from './owner-lock';
import type { FeedEventRow } from './tables/groups';
import type { Store } from './types';

const FEED_LENGTH = 30;

/** Not used by a screen yet. */
export function getFeed(store: Store, groupId: string): Promise<FeedEventRow[]> {
  return store.all('feed_event', {
    where: { groupId },
    orderBy: { column: 'at', direction: 'desc' },
    limit: FEED_LENGTH,
  });
}

/** Takes the lock of the event's actor, with whose data the event is deleted. Not used by a screen yet. */
export async function toggleKudos(store: Store, eventId: string): Promise<void> {
  const found = await store.get('feed_event', eventId);
  if (!found) return;
  await withWorkoutOwnerLock(store, found.actorId, async (store) => {
    const event = await store.get('feed_event', eventId);
    if (!event) return;
    const isGiven = event.kudosByMe === 1;
    await store.upsert('feed_event', {
      ...event,
      kudosByMe: !isGiven,
      kudosCount: Math.max(0, event.kudosCount + (isGiven ? -1 : 1)),
    });
  });
}
