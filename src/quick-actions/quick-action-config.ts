import { z } from 'zod';
import { oneAtATime } from '@/platform/in-turn';
import { createLatestTask } from '@/platform/latest-task';
import { readActivityDayBoundary } from '@/sleep/activity-day';
import { isTimeZone } from '@/store/days';
import { SMOKING_BACKGROUND_CONFIG_KEY } from '@/store/keys';
import { changeRecord, readRecord, sharedRecord } from '@/store/records';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import type { Store } from '@/store/types';

const config = z.object({
  ownerId: z.string().refine((id) => id.trim() !== ''),
  timeZone: z.string().refine(isTimeZone),
  hideContentOnLockScreen: z.boolean(),
  waterContainer: z
    .object({ kind: z.string(), labelKey: z.string(), volumeMl: z.int().min(1).max(2000) })
    .catch(DEFAULT_CONTAINERS[0]),
});
const stored = config.extend({
  /** When the owner's days began, at the time of writing. */
  wakeMinute: z.int().min(0).max(1439).nullable().catch(null),
  wakes: z.array(z.object({ date: z.string(), wokeAt: z.string() })).catch([]),
  /** New each time. */
  generation: z.string().min(1),
});
const record = sharedRecord(SMOKING_BACKGROUND_CONFIG_KEY, stored);

/** What the background task needs to handle a press while the application is closed. */
export type SmokingBackgroundConfig = z.output<typeof config>;

export const readSmokingBackgroundConfig = (store: Store) => readRecord(store, record);

const inTurn = oneAtATime();
const configurations = createLatestTask();

/** Null switches the buttons off. A call that was superseded by a newer one does nothing. */
export function configureSmokingBackground(
  store: Store,
  input: SmokingBackgroundConfig | null,
): Promise<void> {
  const signal = configurations.start();
  return inTurn(async () => {
    if (signal.aborted) return;
    const { data } = config.nullable().safeParse(input);
    if (data === undefined) {
      throw new Error('Invalid smoking notification background configuration');
    }
    const next = data && {
      ...data,
      ...(await readActivityDayBoundary(store, data.ownerId, data.timeZone)),
      generation: `${Date.now()}:${Math.random().toString(36).slice(2)}`,
    };
    if (!signal.aborted) await changeRecord(store, record, () => next);
  });
}

/** Deletes the configuration unless it is this owner's. */
export async function clearQuickActionConfigOfOthers(store: Store, ownerId: string | null) {
  await changeRecord(store, record, (known) => (known?.ownerId === ownerId ? known : null));
}

export async function forgetQuickActionConfigOf(store: Store, ownerId: string) {
  await changeRecord(store, record, (known) => (known?.ownerId === ownerId ? null : known));
}
