import type { FeedEventRow } from './rows';
import type { Store } from './types';
import { withWorkoutOwnerLock } from './write-chains';

const FEED_LENGTH = 30;

export function getFeed(store: Store, groupId: string): Promise<FeedEventRow[]> {
  return store.all('feed_event', {
    where: { groupId },
    orderBy: { column: 'at', direction: 'desc' },
    limit: FEED_LENGTH,
  });
}

/** An event goes with whoever it tells about, so it changes in their turn. */
export async function toggleKudos(store: Store, eventId: string): Promise<void> {
  const found = await store.get('feed_event', eventId);
  if (!found) return;
  await withWorkoutOwnerLock(store, found.actorId, async (store) => {
    const event = await store.get('feed_event', eventId);
    if (!event) return;
    const given = event.kudosByMe === 1;
    await store.upsert('feed_event', {
      ...event,
      kudosByMe: !given,
      kudosCount: Math.max(0, event.kudosCount + (given ? -1 : 1)),
    });
  });
}
