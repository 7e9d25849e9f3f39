import { dequal } from 'dequal';
import { z } from 'zod';
import { newestWins } from '@/platform/in-turn';
import { isTimeZone } from '@/store/days';
import { QUICK_ACTION_CONFIG_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import type { Store } from '@/store/types';

const config = z.object({
  ownerId: z.string().refine((id) => id.trim() !== ''),
  timeZone: z.string().refine(isTimeZone),
  showsCount: z.boolean().default(false),
  waterContainer: z
    .object({ kind: z.string(), labelKey: z.string(), volumeMl: z.int().min(1).max(2000) })
    .catch(DEFAULT_CONTAINERS[0]),
});
/** Each time it is written, it gets another generation. */
const stored = config.extend({ generation: z.string().min(1) });
const record = sharedRecord(QUICK_ACTION_CONFIG_KEY, stored);

/** What a press has to know when no screen is running. */
export type QuickActionConfig = z.output<typeof config>;

export const readQuickActionConfig = (store: Store) => readRecord(store, record);

const inItsPlace = newestWins();

/** Null switches the buttons off. A call that a newer one replaces does nothing. */
export function configureQuickActions(
  store: Store,
  input: QuickActionConfig | null,
): Promise<void> {
  return inItsPlace(async (isNewest) => {
    if (!isNewest()) return;
    const { data } = config.nullable().safeParse(input);
    if (data === undefined) {
      throw new Error('Invalid configuration of the quick actions');
    }
    const generation = `${Date.now()}:${Math.random().toString(36).slice(2)}`;
    await changeRecord(store, record, (known) => {
      if (!isNewest()) return known;
      const isKnown = dequal(known, data && { ...data, generation: known?.generation });
      return isKnown ? known : data && { ...data, generation };
    });
  });
}

/** Whatever was set for somebody else ends; what the next owner has set already stays. */
export async function keepQuickActionConfigOf(store: Store, ownerId: string | null) {
  await changeRecord(store, record, (known) => (known?.ownerId === ownerId ? known : null));
}

export async function forgetQuickActionConfigOf(store: Store, ownerId: string) {
  await changeRecord(store, record, (known) => (known?.ownerId === ownerId ? null : known));
}
