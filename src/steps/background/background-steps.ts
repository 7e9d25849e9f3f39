import { dequal } from 'dequal';
import { readToken } from '@/api/token-store';
import { backgroundTasks } from '@/platform/background-tasks';
import { newestWins, oneAtATime } from '@/platform/in-turn';
import { getStore } from '@/store/get-store';
import { changeRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { hideOutdatedSteps, hideStepsNotification } from '../steps-notification';
import {
  asNewGeneration,
  checkConfig,
  type StepsBackgroundConfig,
  type StoredStepsConfig,
  stepsTaskRecord,
} from './background-steps-config';
import { inNotificationTurn, refreshStepsOnce } from './background-steps-refresh';

const STEPS_TASK_NAME = 'ovra-steps-refresh';
const MINIMUM_MINUTES = 15;

/** Wherever the application runs; whether the phone allows it now, configuring the task tells. */
export const backgroundStepsSupported = () => true;

const always = () => true;
const inTurn = oneAtATime();
const replaceConfig = newestWins(inTurn);

/**
 * What this process knows of the stored configuration. "trusted": it never wrote one, so it was
 * probably started for the task alone. "blocked": one is being written, or there is none.
 */
type Marker = { kind: 'trusted' } | { kind: 'blocked' } | { kind: 'written'; generation: string };
let marker: Marker = { kind: 'trusted' };

const readStored = (store: Store) => readRecord(store, stepsTaskRecord);

/**
 * Sets what the task works with, or ends it with null. True when the task now stands as asked;
 * false when a newer call decides instead, or the phone allows no work in the background.
 */
export async function configureStepsTask(
  config: StepsBackgroundConfig | null,
  isCurrent = always,
): Promise<boolean> {
  if (!isCurrent()) return false;
  marker = { kind: 'blocked' };

  return replaceConfig(async (isNewestCall) => {
    const isNewest = () => isNewestCall() && isCurrent();
    if (!isNewest()) return false;
    try {
      const store = await getStore();
      if (!isNewest()) return false;
      const previous = await readStored(store);
      if (!isNewest()) return false;
      try {
        return config
          ? await enable(store, previous, asNewGeneration(checkConfig(config)), isNewest)
          : await disable(store, isNewest);
      } catch (error) {
        await changeRecord(store, stepsTaskRecord, () => previous).catch(() => undefined);
        throw error;
      }
    } catch (error) {
      marker = { kind: 'blocked' };
      await hide(isNewest);
      if (isNewest()) await unregister();
      throw error;
    }
  });
}

async function enable(
  store: Store,
  previous: StoredStepsConfig | null,
  wanted: StoredStepsConfig,
  isNewest: () => boolean,
): Promise<boolean> {
  // Most starts bring no news. Then what is stored stands, and so does the notification.
  const isKnown = dequal({ ...previous, generation: wanted.generation }, wanted);
  const config = previous && isKnown ? previous : wanted;
  await changeRecord(store, stepsTaskRecord, () => config);
  if (!isNewest()) return false;
  marker = { kind: 'written', generation: config.generation };
  if (!isKnown) await hide(isNewest);
  return register(isNewest);
}

async function disable(store: Store, isNewest: () => boolean): Promise<boolean> {
  await changeRecord(store, stepsTaskRecord, () => null);
  if (!isNewest()) return false;
  await hide(isNewest);
  if (!isNewest()) return false;
  await unregister();
  return isNewest();
}

const hide = (isNewest: () => boolean) => inNotificationTurn(() => hideStepsNotification(isNewest));

async function register(isNewest: () => boolean): Promise<boolean> {
  try {
    if (!isNewest()) return false;
    const status = await backgroundTasks.status();
    if (!isNewest() || status === 'restricted') return false;
    await backgroundTasks.register(STEPS_TASK_NAME, MINIMUM_MINUTES);
    return isNewest();
  } catch {
    return false;
  }
}

const unregister = () => backgroundTasks.unregister(STEPS_TASK_NAME).catch(() => undefined);

let running: Promise<number | null> | null = null;

/** Refreshes the steps of whoever is signed in; null when that is nobody's wish any more. */
export function runPersistedStepsTask(): Promise<number | null> {
  running ??= runStored()
    .catch(() => null)
    .finally(() => {
      running = null;
    });
  return running;
}

async function runStored(): Promise<number | null> {
  // A configuration that is on its way comes first.
  await inTurn(async () => undefined);
  const known = marker;
  // Every configuration sets the marker anew.
  const isUntouched = () => marker === known;
  if (known.kind === 'blocked') return null;

  const store = await getStore();
  if (!isUntouched()) return null;
  const config = await readStored(store);
  if (!config || !isUntouched()) return null;
  const { generation } = config;
  if (known.kind === 'written' && known.generation !== generation) return null;

  const token = await readToken();
  if (!token) return null;
  // Read again before every write: a sign-out or another account ends the run.
  return refreshStepsOnce(config, async () => {
    const isSame =
      (await readStored(store))?.generation === generation && (await readToken()) === token;
    return isSame && isUntouched();
  });
}

backgroundTasks.define(STEPS_TASK_NAME, async () => {
  // Also where the refresh may not read anything, or finds nobody whose steps it should.
  await hideOutdatedSteps();
  await runPersistedStepsTask();
});
