import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { motionAvailability } from '../measure/motion-sensor';
import { mayRecordNights } from '../sound/night-recording';

async function readReadiness() {
  const [motion, mayRecord] = await Promise.all([motionAvailability(), mayRecordNights()]);
  return { motion, mayRecord };
}

export type Readiness = Awaited<ReturnType<typeof readReadiness>>;

/** Whether the phone can measure and record a night. Read at each focus: permissions may change. */
export function useReadiness(): Readiness | null {
  const { tonight } = useApp();
  const read = async () => {
    const readiness = await readReadiness();
    tonight.noteReadiness(readiness);
    return readiness;
  };
  return useAsyncData(read, [], { refreshOn: [useFocusCount()] }).data;
}
