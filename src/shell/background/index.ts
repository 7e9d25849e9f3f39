import type { BackgroundWork } from './types';
import { useStepsWork } from './use-steps-work';

/**
 * Everything that runs for an owner without a tap. Each hook begins its work when what it depends
 * on is there, and ends it when that changes or the application goes away.
 */
export function useBackgroundWork(work: BackgroundWork) {
  useStepsWork(work);
}
