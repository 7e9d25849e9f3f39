import { useAsyncData } from '@/screen/use-async-data';
import { useVisit } from '@/screen/use-visit';
import { createSleepSampler } from '../measure/sleep-sampler';
import { mayRecordNights } from '../sound/night-recording';

async function readReadiness() {
  const [motion, mayRecord] = await Promise.all([
    createSleepSampler().availability(),
    mayRecordNights(),
  ]);
  return { motion, mayRecord };
}

export type Readiness = Awaited<ReturnType<typeof readReadiness>>;

/** Whether the phone can measure and record a night; that may change whenever somebody leaves. */
export const useReadiness = () => useAsyncData(readReadiness, [], [useVisit()]).data;
