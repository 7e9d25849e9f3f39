import { dequal } from 'dequal';
import { readToken } from '@/api/token-store';
import { backgroundTasks } from '@/platform/background-tasks';
import { newestWins, oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { getStore } from '@/store/get-store';
import { changeRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { hideStepsNotification } from '../steps-notification';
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

/** True everywhere: if the phone restricts background work, `configureStepsTask` reports it. */
export const backgroundStepsSupported = () => true;

const always = () => true;
const inTurn = oneAtATime();
const replaceConfig = newestWins(inTurn);

/**
 * How far this process trusts the stored configuration. "trusted": it has not written one itself,
 * as in a process that Android starts for the task alone. "blocked": one is being written, or there
 * is none. "written": only the one of this generation.
 */
type Marker = { kind: 'trusted' } | { kind: 'blocked' } | { kind: 'written'; generation: string };
let marker: Marker = { kind: 'trusted' };
/** Calls of `configureStepsTask` in this process. */
let calls = 0;

const readStored = (store: Store) => readRecord(store, stepsTaskRecord);

/**
 * Stores the configuration of the task and registers it; null removes both. Resolves with false if
 * a newer call took over, or if the phone restricts background work.
 */
export async function configureStepsTask(
  config: StepsBackgroundConfig | null,
  isCurrent = always,
): Promise<boolean> {
  if (!isCurrent()) return false;
  marker = { kind: 'blocked' };
  calls += 1;
  const call = calls;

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
          ? await enable(store, previous, asNewGeneration(checkConfig(config), call), isNewest)
          : await disable(store, isNewest);
      } catch (error) {
        await changeRecord(store, stepsTaskRecord, () => previous).catch(
          logFailure('restoring the configuration of the background steps'),
        );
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
  // At most starts nothing has changed: the stored configuration and the notification stay.
  const isUnchanged = dequal({ ...previous, generation: wanted.generation }, wanted);
  const config = previous && isUnchanged ? previous : wanted;
  await changeRecord(store, stepsTaskRecord, () => config);
  if (!isNewest()) return false;
  marker = { kind: 'written', generation: config.generation };
  if (!isUnchanged) await hide(isNewest);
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
  } catch (reason) {
    logFailure('registering the background task of the steps')(reason);
    return false;
  }
}

const unregister = () =>
  backgroundTasks
    .unregister(STEPS_TASK_NAME)
    .catch(logFailure('unregistering the background task of the steps'));

let running: Promise<number | null> | null = null;

/**
 * Runs the task by its stored configuration. Resolves with today's steps, or with null if there are
 * none, the account or the configuration has changed, or the run failed.
 */
export function runPersistedStepsTask(): Promise<number | null> {
  running ??= runStored()
    .catch((reason) => {
      logFailure('running the background task of the steps')(reason);
      return null;
    })
    .finally(() => {
      running = null;
    });
  return running;
}

async function runStored(): Promise<number | null> {
  // Waits for a configuration that is being written.
  await inTurn(async () => undefined);
  const initialMarker = marker;
  // Each call of `configureStepsTask` replaces the marker.
  const isUntouched = () => marker === initialMarker;
  if (initialMarker.kind === 'blocked') return null;

  const store = await getStore();
  if (!isUntouched()) return null;
  const config = await readStored(store);
  if (!config || !isUntouched()) return null;
  const { generation } = config;
  if (initialMarker.kind === 'written' && initialMarker.generation !== generation) return null;

  const token = await readToken();
  if (!token) return null;
  // Checked before every write: ends the run after a sign-out or a change of account.
  return refreshStepsOnce(config, async () => {
    const isSame =
      (await readStored(store))?.generation === generation && (await readToken()) === token;
    return isSame && isUntouched();
  });
}

backgroundTasks.define(STEPS_TASK_NAME, runPersistedStepsTask);
