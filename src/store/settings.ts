import { z } from 'zod';
import type { StepSourceId } from '@/steps/sources/step-sources';
import { SETTINGS_KEY } from './keys';
import { sharedRecord } from './records';

export type BeverageContainer = { kind: string; labelKey: string; volumeMl: number };

export const DEFAULT_CONTAINERS = [
  { kind: 'cup', labelKey: 'hydration.container.cup', volumeMl: 200 },
  { kind: 'glass', labelKey: 'hydration.container.glass', volumeMl: 250 },
  { kind: 'bottle', labelKey: 'hydration.container.bottle', volumeMl: 500 },
] as const satisfies readonly BeverageContainer[];

export type NotificationSettings = {
  movement: boolean;
  hydration: boolean;
  supplements: boolean;
  group: boolean;
  /** The ongoing notification with buttons for a cigarette, water and a meal. */
  smoking: boolean;
  quietFrom: string;
  quietTo: string;
  hideContentOnLockScreen: boolean;
};

export type StudioAppearanceChoice = 'auto' | 'female' | 'male';

export type ByOwner<Value> = Record<string, Value>;

/** All settings of the application, stored as one record. */
export type AppSettings = {
  theme: 'system' | 'light' | 'dark';
  textScale: number;
  reduceMotion: boolean;
  language: string;
  containers: readonly BeverageContainer[];
  notifications: NotificationSettings;
  hideNumbers: boolean;
  /** The owner whose `hideNumbers` and `notifications` these are. */
  chosenBy?: string;
  /** The same settings of other owners on this phone. */
  choicesByOwner?: ByOwner<Pick<AppSettings, 'hideNumbers' | 'notifications'>>;
  studioAppearanceByOwner?: ByOwner<StudioAppearanceChoice>;
  workoutFavoritesByOwner?: ByOwner<string[]>;
  androidStepSourceByOwner?: ByOwner<StepSourceId>;
  /** Workout id to plan; the workout player owns the shape of both records. */
  workoutPlansByOwner?: ByOwner<Record<string, unknown>>;
  workoutPreferencesByOwner?: ByOwner<unknown>;
};

/** A change of the settings. Of the notifications it names only those that change. */
export type SettingsPatch = Partial<Omit<AppSettings, 'notifications'>> & {
  notifications?: Partial<NotificationSettings>;
};

export const OWNER_SETTING_KEYS = [
  'choicesByOwner',
  'studioAppearanceByOwner',
  'workoutFavoritesByOwner',
  'androidStepSourceByOwner',
  'workoutPlansByOwner',
  'workoutPreferencesByOwner',
] as const satisfies readonly (keyof AppSettings)[];

export const DEFAULT_SETTINGS: AppSettings = {
  theme: 'system',
  textScale: 1,
  reduceMotion: false,
  language: 'he',
  containers: DEFAULT_CONTAINERS,
  notifications: {
    movement: true,
    hydration: true,
    supplements: true,
    group: true,
    smoking: false,
    quietFrom: '22:00',
    quietTo: '07:00',
    hideContentOnLockScreen: true,
  },
  hideNumbers: false,
};

export function isMap(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Partial, because older records lack settings that were added later. */
export const storedSettings = sharedRecord(SETTINGS_KEY, z.custom<Partial<AppSettings>>(isMap));
