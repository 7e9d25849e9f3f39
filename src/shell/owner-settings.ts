import { type AppSettings, type ByOwner, OWNER_SETTING_KEYS } from '@/store/settings';

type OwnerMaps = Partial<Record<(typeof OWNER_SETTING_KEYS)[number], ByOwner<unknown>>>;

function isMap(value: unknown): value is ByOwner<unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function withoutEntry(map: ByOwner<unknown>, ownerId: string): ByOwner<unknown> {
  const { [ownerId]: _, ...others } = map;
  return others;
}

/** Of a map that is kept by owner, a patch changes this owner's entry alone. */
export function settingsWithOwnerPatch(
  settings: AppSettings,
  patch: Partial<AppSettings>,
  ownerId: string,
): AppSettings {
  const maps: OwnerMaps = {};
  for (const key of OWNER_SETTING_KEYS) {
    if (!Object.hasOwn(patch, key)) continue;
    const given: unknown = patch[key];
    if (!isMap(given)) throw new Error('Invalid owner settings');
    const others = withoutEntry(settings[key] ?? {}, ownerId);
    maps[key] = Object.hasOwn(given, ownerId) ? { ...others, [ownerId]: given[ownerId] } : others;
  }
  return { ...settings, ...patch, ...(maps as Partial<AppSettings>) };
}

/** The maps that change when everything kept for this owner is deleted. */
export function settingsWithoutOwner(settings: AppSettings, ownerId: string): Partial<AppSettings> {
  const maps: OwnerMaps = {};
  for (const key of OWNER_SETTING_KEYS) {
    const map = settings[key];
    if (map && Object.hasOwn(map, ownerId)) maps[key] = withoutEntry(map, ownerId);
  }
  return maps as Partial<AppSettings>;
}
