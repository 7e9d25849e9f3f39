import { getStore } from '@/store/get-store';

// The record opens while everything else loads. Whoever waits for it also hears of a failure.
getStore().catch(() => undefined);
