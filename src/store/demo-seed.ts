import { DEFAULT_TIMEZONE } from './days';
import { demoRows } from './demo-rows';
import { DEMO_CONTAINER_STATE, SETTINGS_KEY } from './keys';
import type { Store } from './types';

/** A new number seeds every store again. */
const SEED_MARKER = 'demoSeeded.v4';

export async function isSeeded(store: Store): Promise<boolean> {
  return (await store.get('app_meta', SEED_MARKER))?.value === 'true';
}

let seeding: Promise<void> | null = null;

/** Empties the store of everything but the settings and fills it with the demo world, once. */
export function seedDemo(store: Store, timezone = DEFAULT_TIMEZONE): Promise<void> {
  seeding ??= seed(store, timezone).finally(() => {
    seeding = null;
  });
  return seeding;
}

async function seed(store: Store, timezone: string): Promise<void> {
  if (await isSeeded(store)) return;
  const settings = await store.get('app_meta', SETTINGS_KEY);
  await store.clearAll();
  if (settings) await store.upsert('app_meta', settings);
  const now = new Date();
  const updatedAt = now.toISOString();
  await store.change([
    ...demoRows(now, timezone),
    {
      into: 'app_meta',
      rows: [
        { key: SEED_MARKER, value: 'true', updatedAt },
        { key: DEMO_CONTAINER_STATE, value: JSON.stringify({ cupMl: 200 }), updatedAt },
      ],
    },
  ]);
}
