import { dequal } from 'dequal';
import { readToken } from '@/api/token-store';
import { backgroundTasks } from '@/platform/background-tasks';
import { oneAtATime } from '@/platform/in-turn';
import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { pruneNightRecordings } from '@/sleep/sound/pruning';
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

/**
 * True everywhere: if the phone restricts background work, `configureStepsTask` reports it. Not used by
 * a screen yet.
 */
export const backgroundStepsSupported = () => true;

const inTurn = oneAtATime();
const configurations = createLatestTask();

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
export async function configureStepsTask(config: StepsBackgroundConfig | null): Promise<boolean> {
  marker = { kind: 'blocked' };
  calls += 1;
  const call = calls;
  const signal = configurations.start();

  return inTurn(async () => {
    if (signal.aborted) return false;
    try {
      const store = await getStore();
      if (config) return await enable(store, asNewGeneration(checkConfig(config), call), signal);
      await changeRecord(store, stepsTaskRecord, () => null);
      await disable();
      return !signal.aborted;
    } catch (error) {
      await disable();
      throw error;
    }
  });
}

async function enable(store: Store, wanted: StoredStepsConfig, signal: AbortSignal) {
  const previous = await readStored(store);
  // At most starts nothing has changed: the stored configuration and the notification stay.
  const isUnchanged = dequal({ ...previous, generation: wanted.generation }, wanted);
  const config = previous && isUnchanged ? previous : wanted;
  await changeRecord(store, stepsTaskRecord, () => config);
  if (signal.aborted) return false;
  marker = { kind: 'written', generation: config.generation };
  if (!isUnchanged) await hide();
  return (await register()) && !signal.aborted;
}

async function disable() {
  await hide();
  await unregister();
}

const hide = () => inNotificationTurn(hideStepsNotification);

async function register(): Promise<boolean> {
  try {
    if ((await backgroundTasks.status()) === 'restricted') return false;
    await backgroundTasks.register(STEPS_TASK_NAME, MINIMUM_MINUTES);
    return true;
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
  const { ownerId, generation } = config;
  // Here too, since nobody may open the application for weeks.
  await pruneNightRecordings(store, ownerId).catch(logFailure('pruning night recordings'));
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
