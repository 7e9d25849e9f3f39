import { z } from 'zod';
import { STEPS_BACKGROUND_CONFIG_KEY } from '@/store/keys';
import { sharedRecord } from '@/store/records';
import { DEFAULT_STEP_SOURCE, STEP_SOURCE_IDS } from '../sources/step-sources';
import { MAX_STEPS_TARGET, MIN_STEPS_TARGET } from '../steps-target';

const config = z.object({
  ownerId: z.string().refine((id) => id.trim() !== ''),
  stepsTarget: z.int().min(MIN_STEPS_TARGET).max(MAX_STEPS_TARGET),
  androidSource: z.enum(STEP_SOURCE_IDS).default(DEFAULT_STEP_SOURCE),
  notificationsEnabled: z.boolean(),
  hideContentOnLockScreen: z.boolean().default(false),
});
const stored = config.extend({ generation: z.string().min(1) });

export const stepsTaskRecord = sharedRecord(STEPS_BACKGROUND_CONFIG_KEY, stored);
export type StoredStepsConfig = z.output<typeof stored>;

/** Settings of the background task, which runs without the application's state. */
export type StepsBackgroundConfig = z.output<typeof config>;

export function checkConfig(input: unknown): StepsBackgroundConfig {
  const { data } = config.safeParse(input);
  if (!data) throw new Error('Invalid step background configuration');
  return data;
}

/** The generation distinguishes this configuration from earlier ones with the same values. */
export function asNewGeneration(config: StepsBackgroundConfig, call: number): StoredStepsConfig {
  return { ...config, generation: `${Date.now()}:${call}:${Math.random()}` };
}
