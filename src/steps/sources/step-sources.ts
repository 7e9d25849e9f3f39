import { he } from '@/i18n/he';
import type { HealthAdapter } from '../types';
import { AndroidPedometerAdapter } from './android-pedometer-adapter';
import { DemoHealthAdapter } from './demo-adapter';
import { HealthConnectAdapter } from './health-connect-adapter';

type Source<Id extends string> = {
  /** Stored as the owner's choice. */
  id: Id;
  createAdapter(owner: { ownerId: string; timeZone: string }): HealthAdapter;
  /** Has to be started, and needs the activity permission. */
  countsItself: boolean;
  /** How many days before today the background task reads again. */
  backgroundDays: number;
  texts: {
    name: string;
    choice: string;
    choiceBody: string;
    limits: readonly string[];
    unavailableTitle: string;
    unavailableBody: string;
    /** Texts of the permissions screen. */
    permissions: { name: string; note: string; unavailable: string };
  };
};

const { health, permissionsHub } = he;

/** The sources to choose from. A new one needs a row here and an adapter beside this file. */
const SOURCES = [
  {
    id: 'phone',
    createAdapter: ({ ownerId, timeZone }) => new AndroidPedometerAdapter(ownerId, timeZone),
    countsItself: true,
    // The recorder keeps ten days: a task that rarely runs catches up.
    backgroundDays: 8,
    texts: {
      name: health.androidRecorderSource,
      choice: health.androidPhoneChoice,
      choiceBody: health.androidPhoneBody,
      limits: [health.androidRecorderLimits, health.androidHistoryLimits],
      unavailableTitle: health.androidUnavailableTitle,
      unavailableBody: health.androidUnavailableBody,
      permissions: {
        name: permissionsHub.stepsSourcePhone,
        note: permissionsHub.stepsPhoneNote,
        unavailable: permissionsHub.chooseHealthFallback,
      },
    },
  },
  {
    id: 'health-connect',
    createAdapter: () => new HealthConnectAdapter(),
    countsItself: false,
    backgroundDays: 0,
    texts: {
      name: health.healthConnect,
      choice: health.androidHealthChoice,
      choiceBody: health.androidHealthBody,
      limits: [],
      unavailableTitle: health.providerMissingTitle,
      unavailableBody: health.providerMissingBody,
      permissions: {
        name: permissionsHub.stepsSourceHealth,
        note: permissionsHub.stepsHealthNote,
        unavailable: permissionsHub.choosePhoneFallback,
      },
    },
  },
] as const satisfies readonly Source<string>[];

export type StepSourceId = (typeof SOURCES)[number]['id'];
export type StepSource = Source<StepSourceId>;

export const STEP_SOURCES: readonly StepSource[] = SOURCES;
export const STEP_SOURCE_IDS = SOURCES.map(({ id }) => id);
export const DEFAULT_STEP_SOURCE = 'health-connect' satisfies StepSourceId;

const findStepSource = (id: unknown) => STEP_SOURCES.find((source) => source.id === id);

export const isStepSource = (id: unknown): id is StepSourceId => findStepSource(id) !== undefined;

/** The chosen source, or the default one. */
export const resolveAndroidStepSource = (chosen: unknown): StepSource =>
  findStepSource(chosen) ?? SOURCES[1];

type AdapterOptions = { ownerId: string; timeZone: string; androidSource: unknown };

/** The adapter of the chosen source; the demo profile has invented steps. */
export function createHealthAdapter(
  mode: 'auto' | 'demo',
  { androidSource, ...owner }: AdapterOptions,
): HealthAdapter {
  if (mode === 'demo') return new DemoHealthAdapter();
  return resolveAndroidStepSource(androidSource).createAdapter(owner);
}
