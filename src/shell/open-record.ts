import { dateKeyOf } from '@/store/days';
import { getStore } from '@/store/get-store';

// Opens the database while the other modules load. `useOpenedStore` reports a failure.
getStore().catch(() => undefined);
// The first call takes 15 ms, best spent while the database opens. Safari lacks
// requestIdleCallback.
const whenIdle = globalThis.requestIdleCallback ?? setTimeout;
whenIdle(() => dateKeyOf(new Date()));
