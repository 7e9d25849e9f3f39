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
  /** The buttons for a cigarette, water and a meal, which stay in the tray. */
  smoking: boolean;
  quietFrom: string;
  quietTo: string;
  hideContentOnLockScreen: boolean;
};

export type StudioAppearanceChoice = 'auto' | 'female' | 'male';

export type ByOwner<Value> = Record<string, Value>;

/** What the person chose for the whole application, kept as one record. */
export type AppSettings = {
  theme: 'system' | 'light' | 'dark';
  textScale: number;
  reduceMotion: boolean;
  language: string;
  containers: readonly BeverageContainer[];
  notifications: NotificationSettings;
  hideNumbers: boolean;
  /** The last owner who chose anything: nobody else inherits what is theirs alone. */
  chosenBy?: string;
  /** What waits for the owners before them. */
  choicesByOwner?: ByOwner<Pick<AppSettings, 'hideNumbers' | 'notifications'>>;
  studioAppearanceByOwner?: ByOwner<StudioAppearanceChoice>;
  workoutFavoritesByOwner?: ByOwner<string[]>;
  androidStepSourceByOwner?: ByOwner<StepSourceId>;
  /** Workout id to plan; the workout player owns the shape of both records. */
  workoutPlansByOwner?: ByOwner<Record<string, unknown>>;
  workoutPreferencesByOwner?: ByOwner<unknown>;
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

/** Only what was ever written: settings that came later are missing in older records. */
export const storedSettings = sharedRecord(
  SETTINGS_KEY,
  z.custom<Partial<AppSettings>>(
    (value) => typeof value === 'object' && value !== null && !Array.isArray(value),
  ),
);
