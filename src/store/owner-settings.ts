import { type AppSettings, type ByOwner, DEFAULT_SETTINGS, OWNER_SETTING_KEYS } from './settings';

type OwnerMaps = Partial<Record<(typeof OWNER_SETTING_KEYS)[number], ByOwner<unknown>>>;

function isMap(value: unknown): value is ByOwner<unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function withoutEntry(map: ByOwner<unknown>, ownerId: string): ByOwner<unknown> {
  const { [ownerId]: _, ...others } = map;
  return others;
}

/** Hidden numbers and notifications are for whoever chose them: nobody else misses a reminder by it. */
export function settingsFor(settings: AppSettings, ownerId: string): AppSettings {
  const { chosenBy, choicesByOwner } = settings;
  if (chosenBy === ownerId) return settings;
  const kept = choicesByOwner?.[ownerId];
  // Also when whoever chose after them has left for good.
  if (kept || chosenBy === undefined) return { ...settings, ...kept };
  const { hideNumbers, notifications } = DEFAULT_SETTINGS;
  return { ...settings, hideNumbers, notifications };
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
  const known = settingsFor(settings, ownerId);
  const { chosenBy, hideNumbers, notifications } = settings;
  if (chosenBy !== undefined && chosenBy !== ownerId) {
    maps.choicesByOwner = {
      ...settings.choicesByOwner,
      [chosenBy]: { hideNumbers, notifications },
    };
  }
  return { ...known, ...patch, ...(maps as Partial<AppSettings>), chosenBy: ownerId };
}

/**
 * When everything kept for this owner is deleted, what they chose for themselves goes too. How the
 * application looks, and what people drink from here, stays.
 */
export function settingsWithoutOwner(settings: AppSettings, ownerId: string): AppSettings {
  const { chosenBy, ...others } = settings;
  for (const key of OWNER_SETTING_KEYS) {
    const map: ByOwner<unknown> = withoutEntry(others[key] ?? {}, ownerId);
    delete others[key];
    if (Object.keys(map).length > 0) Object.assign(others, { [key]: map });
  }
  if (chosenBy === undefined) return others;
  if (chosenBy !== ownerId) return { ...others, chosenBy };
  const { notifications, hideNumbers } = DEFAULT_SETTINGS;
  return { ...others, notifications, hideNumbers };
}
