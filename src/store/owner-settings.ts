import {
  type AppSettings,
  type ByOwner,
  DEFAULT_SETTINGS,
  isMap,
  OWNER_SETTING_KEYS,
  type SettingsPatch,
} from './settings';

type OwnerMaps = Partial<Record<(typeof OWNER_SETTING_KEYS)[number], ByOwner<unknown>>>;

function withoutEntry(map: ByOwner<unknown>, ownerId: string): ByOwner<unknown> {
  const { [ownerId]: _, ...others } = map;
  return others;
}

/** The settings as this owner sees them: hidden numbers and notifications are kept per owner. */
export function settingsFor(settings: AppSettings, ownerId: string): AppSettings {
  const { chosenBy, choicesByOwner } = settings;
  if (chosenBy === ownerId) return settings;
  const kept = choicesByOwner?.[ownerId];
  // Stored choices also apply if the owner who changed the settings last was deleted.
  if (kept || chosenBy === undefined) return { ...settings, ...kept };
  const { hideNumbers, notifications } = DEFAULT_SETTINGS;
  return { ...settings, hideNumbers, notifications };
}

/** Applies a patch. In settings that are maps by owner, only this owner's entry changes. */
export function settingsWithOwnerPatch(
  settings: AppSettings,
  patch: SettingsPatch,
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
  return {
    ...known,
    ...patch,
    notifications: { ...known.notifications, ...patch.notifications },
    ...(maps as Partial<AppSettings>),
    chosenBy: ownerId,
  };
}

/**
 * Removes the settings of a deleted owner. Theme, text size and drink containers are shared, and
 * stay.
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
