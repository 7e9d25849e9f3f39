import { dateKeyOf } from '@/store/days';
import { getStore } from '@/store/get-store';

// The record opens while everything else loads. Whoever waits for it also hears of a failure.
getStore().catch(() => undefined);
// The first date takes 15 ms, for which nobody waits while the record opens. Safari knows no idling.
const whenIdle = globalThis.requestIdleCallback ?? setTimeout;
whenIdle(() => dateKeyOf(new Date()));
